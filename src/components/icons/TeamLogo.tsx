/*
 * Adapts a team's logo and name to `Avatar`, which chooses between picture and letter.
 */
import type { NullString } from '@/api/records';
import { useTheme } from '@/theme/theme';
import { Avatar, avatarURL } from './Avatar';

interface TeamLogoProps {
  logo?: NullString | string | null;
  name?: string;
  /**
   * Left undefined, it falls to the default of `Avatar`.
   */
  size?: number;
}

/** A team's round logo, or the first letter of its name. */
export function TeamLogo({ logo, name = '', size }: TeamLogoProps) {
  const { teamName, teamNameBackground } = useTheme();
  // A plain string is wrapped like a record's value, so `avatarURL` handles both. If it is empty,
  // no URL results and the letter shows.
  const image = typeof logo === 'string' ? { Valid: true, String: logo } : (logo ?? undefined);
  return (
    <Avatar picture={avatarURL(image)} text={name} size={size} color={teamName} backgroundColor={teamNameBackground} />
  );
}
