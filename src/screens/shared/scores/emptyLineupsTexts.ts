/**
 * Props that `SelectMember` spreads into `Empty` when no players are left.
 */
export const emptyLineupsTexts = {
  title: 'emptyLineupsTitle',
  content: 'emptyLineupsContent',
  button: 'emptyLineupsButtonText',
} as const;
