import type { ReactNode } from 'react';
import { View } from 'react-native';
import { styles } from '@/theme/theme';
import { FastImage } from './FastImage';

interface TeamCoverProps {
  /** The address of the cover photo. */
  photo?: string;
  /** The logo, `TEAM_COVER_LOGO_SIZE` wide. */
  logo: ReactNode;
  /** Buttons at the corners of the photo and the logo. */
  photoButton?: ReactNode;
  logoButton?: ReactNode;
}

/** A team's cover photo, with its logo over the lower edge. */
export function TeamCover({ photo, logo, photoButton, logoButton }: TeamCoverProps) {
  const s = useStyles();
  return (
    <View>
      <View style={s.cover}>
        {!!photo && <FastImage uri={photo} style={s.photo} />}
        <View style={s.photoButton}>{photoButton}</View>
      </View>
      <View style={s.logo}>
        {logo}
        <View style={s.logoButton}>{logoButton}</View>
      </View>
    </View>
  );
}

export const TEAM_COVER_LOGO_SIZE = 112;
const BORDER = 4;
const useStyles = styles(({ teamProfile }) => ({
  cover: { height: 160, backgroundColor: teamProfile.photoEmptyColor },
  photo: { width: '100%', height: '100%' },
  photoButton: { position: 'absolute', right: 8, bottom: 8 },
  logo: {
    alignSelf: 'center',
    marginTop: -(TEAM_COVER_LOGO_SIZE / 2 + BORDER),
    borderWidth: BORDER,
    borderColor: teamProfile.photoBorderColor,
    borderRadius: TEAM_COVER_LOGO_SIZE / 2 + BORDER,
  },
  logoButton: { position: 'absolute', right: -16, bottom: -8 },
}));
