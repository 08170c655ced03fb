/*
 * Draws the top of a team's profile from three of its fields; the name is used both for the logo
 * and as the heading.
 */
import { Text, View } from 'react-native';
import { TeamLogo } from '@/components/icons/TeamLogo';
import { TEAM_COVER_LOGO_SIZE, TeamCover } from '@/components/media/TeamCover';
import { styles } from '@/theme/theme';
import { backgroundImage } from '@/utils/images';
import type { PublicTeamProfile } from './TeamProfileInfo';

/** A team's cover photo, logo and name. */
export function TeamProfileHeader({ team: { name, logo, photo } }: { team: PublicTeamProfile }) {
  const s = useStyles();
  // A team without a photo passes its empty value straight on to the cover; backgroundImage is
  // called only when there is one to size.
  return (
    <View style={s.header}>
      <TeamCover
        photo={photo && backgroundImage(photo, 640)}
        logo={<TeamLogo logo={logo} name={name} size={TEAM_COVER_LOGO_SIZE} />}
      />
      <Text role="heading" style={s.name}>
        {name}
      </Text>
    </View>
  );
}

/**
 * Only two of the theme's colors are used, so the header takes its background and text color from
 * the theme.
 */
const useStyles = styles(({ content, primaryText }) => ({
  header: { backgroundColor: content },
  name: {
    paddingHorizontal: 16,
    paddingVertical: 12,
    fontSize: 20,
    lineHeight: 27,
    fontWeight: '700',
    textAlign: 'center',
    color: primaryText,
  },
}));
