/** A page can't take pictures of itself: it is shared without one. */
export const capture = async (): Promise<string> => '';
