import { Text, View } from 'react-native';
import { TeamLogo } from '@/components/icons/TeamLogo';
import { FastImage } from '@/components/media/FastImage';
import { styles } from '@/theme/theme';
import { backgroundImage } from '@/utils/images';
import type { PublicTeamProfile } from './TeamProfileInfo';

/** A team's cover photo, logo and name. */
export function TeamProfileHeader({ team: { name, logo, photo } }: { team: PublicTeamProfile }) {
  const s = useStyles();
  return (
    <View style={s.header}>
      <View style={s.cover}>{!!photo && <FastImage uri={backgroundImage(photo, 640)} style={s.photo} />}</View>
      <View style={s.logo}>
        <TeamLogo logo={{ Valid: !!logo, String: logo }} name={name} size={LOGO} />
      </View>
      <Text role="heading" style={s.name}>
        {name}
      </Text>
    </View>
  );
}

const LOGO = 112;
const BORDER = 4;
const useStyles = styles(({ content, primaryText, teamProfile }) => ({
  header: { backgroundColor: content },
  cover: { height: 160, backgroundColor: teamProfile.photoEmptyColor },
  photo: { width: '100%', height: '100%' },
  logo: {
    alignSelf: 'center',
    marginTop: -(LOGO / 2 + BORDER),
    borderWidth: BORDER,
    borderColor: teamProfile.photoBorderColor,
    borderRadius: LOGO / 2 + BORDER,
  },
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
