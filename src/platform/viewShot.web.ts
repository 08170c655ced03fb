/** Browsers can't take screenshots, so content is shared without one. */
export const capture = async (): Promise<string> => '';
