import type { NullString } from '@/api/records';
import { useTheme } from '@/theme/theme';
import { Avatar, avatarURL } from './Avatar';

interface TeamLogoProps {
  logo?: NullString;
  name?: string;
  size?: number;
}

/** A team's round logo, or the first letter of its name. */
export function TeamLogo({ logo, name = '', size }: TeamLogoProps) {
  const { teamName, teamNameBackground } = useTheme();
  return (
    <Avatar picture={avatarURL(logo)} text={name} size={size} color={teamName} backgroundColor={teamNameBackground} />
  );
}
