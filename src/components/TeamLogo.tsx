/*
 * Hands `Avatar` a thumbnail of the logo, the team's name and the theme's colours for it.
 */
import type { NullString } from '@/api/records';
import { useTheme } from '@/theme/theme';
import { thumbnail } from '@/utils/images';
import { Avatar } from './Avatar';

interface TeamLogoProps {
  logo?: NullString;
  name?: string;
  size?: number;
}

/** A team's round logo, or the first letter of its name. */
export function TeamLogo({ logo, name = '', size }: TeamLogoProps) {
  const { teamName, teamNameBackground } = useTheme();
  // A null logo, or a valid one with an empty string, gives no picture, which leaves `Avatar` the
  // name.
  const picture = logo?.Valid && logo.String ? thumbnail(logo.String) : undefined;
  return <Avatar picture={picture} text={name} size={size} color={teamName} ground={teamNameBackground} />;
}
