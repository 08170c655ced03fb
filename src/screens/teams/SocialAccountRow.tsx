import { TextRow } from '@/components/fields';

/** The input for one of the team's accounts on social networks. */
export const SocialAccountRow = ({ of }: { of: 'facebookUsername' | 'twitterUsername' | 'instagramUsername' }) => (
  <TextRow
    model={`team.data.${of}` as const}
    placeholder={of}
    keyboardType={of === 'twitterUsername' ? 'twitter' : undefined}
    autoCapitalize="none"
  />
);
