import { View } from 'react-native';
import { IconButton } from '@/components/buttons/IconButton';
import { TeamLogo } from '@/components/icons/TeamLogo';
import { FastImage } from '@/components/media/FastImage';
import { pickSquarePhoto } from '@/components/media/pickFiles';
import { t } from '@/i18n/t';
import { useAppStore, useStore } from '@/store/kit/hooks';
import { styles, useTheme } from '@/theme/theme';
import { replaceFilename } from '@/utils/files';
import { backgroundImage } from '@/utils/images';

type Kind = 'photo' | 'logo';

/** The team's cover photo and logo: those just picked, else the saved ones. */
export function Pictures() {
  const s = useStyles();
  const name = useStore(({ currentTeam }) => currentTeam.name);
  const { logo, photo } = useStore(({ team }) => ({ logo: team.data.logo, photo: team.data.photo }));
  const newLogo = usePicked('logo');
  const newPhoto = usePicked('photo');
  const cover = newPhoto ?? (photo.Valid ? backgroundImage(photo.String, 640) : undefined);
  return (
    <View>
      <View style={s.cover}>
        {cover && <FastImage uri={cover} style={s.fill} />}
        <View style={s.edge}>
          <Camera kind="photo" />
        </View>
      </View>
      <View style={s.logo}>
        {newLogo ? <FastImage uri={newLogo} style={s.round} /> : <TeamLogo logo={logo} name={name} size={LOGO} />}
        <View style={s.corner}>
          <Camera kind="logo" />
        </View>
      </View>
    </View>
  );
}

/** The picture that was picked and hasn't been sent yet. */
const usePicked = (kind: Kind) =>
  useStore(({ files }) => files.data.find(({ id, fileName }) => !id && fileName?.startsWith(kind))?.uri);

function Camera({ kind }: { kind: Kind }) {
  const s = useStyles();
  const { teamProfile } = useTheme();
  const { actions } = useAppStore();
  const pick = () =>
    pickSquarePhoto((picture) => {
      actions.clearFileByName(kind);
      actions.readFile({ ...picture, filename: replaceFilename(picture, kind) });
    });
  return (
    <View style={s.camera}>
      <IconButton
        icon="photo-camera"
        name={t(kind === 'logo' ? 'teamLogo' : 'label.coverPhoto')}
        color={teamProfile.cameraIconColor}
        onPress={pick}
      />
    </View>
  );
}

const LOGO = 112;
const BORDER = 4;
const useStyles = styles(({ teamProfile }) => ({
  cover: { height: 160, backgroundColor: teamProfile.photoEmptyColor },
  fill: { width: '100%', height: '100%' },
  logo: {
    alignSelf: 'center',
    marginTop: -(LOGO / 2 + BORDER),
    borderWidth: BORDER,
    borderColor: teamProfile.photoBorderColor,
    borderRadius: LOGO / 2 + BORDER,
  },
  round: { width: LOGO, height: LOGO, borderRadius: LOGO / 2 },
  edge: { position: 'absolute', right: 8, bottom: 8 },
  corner: { position: 'absolute', right: -16, bottom: -8 },
  camera: { borderRadius: 22, backgroundColor: teamProfile.cameraBtnColor },
}));
