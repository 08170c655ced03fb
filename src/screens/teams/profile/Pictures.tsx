/*
 * Shows the team's cover and logo, each with a camera button to replace it. `Camera` puts a picked
 * picture into `files` under a name that begins with its kind, and `usePicked` finds it by that
 * beginning. The preview thus changes at once, while `team.data` keeps the saved picture.
 */
import { View } from 'react-native';
import { IconButton } from '@/components/buttons/IconButton';
import { TeamLogo } from '@/components/icons/TeamLogo';
import { FastImage } from '@/components/media/FastImage';
import { TEAM_COVER_LOGO_SIZE, TeamCover } from '@/components/media/TeamCover';
import { useFilePicker } from '@/components/media/useFilePicker';
import { t } from '@/i18n/t';
import { useAppStore, useStore } from '@/store/kit/hooks';
import { styles, useTheme } from '@/theme/theme';
import { replaceFilename } from '@/utils/files';
import { backgroundImage } from '@/utils/images';

/**
 * Also the beginning of the picture's file name, so no kind may begin with another: a search for
 * "photo" would find a "photoBack" too.
 */
type Kind = 'photo' | 'logo';

/** The team's cover photo and logo: those just picked, else the saved ones. */
export function Pictures() {
  const s = useStyles();
  // The saved name, which doesn't follow the typing in the name field.
  const name = useStore(({ currentTeam }) => currentTeam.name);
  const { logo, photo } = useStore(({ team }) => ({ logo: team.data.logo, photo: team.data.photo }));
  const newLogo = usePicked('logo');
  const newPhoto = usePicked('photo');
  return (
    <TeamCover
      photo={newPhoto ?? (photo.Valid ? backgroundImage(photo.String, 640) : undefined)}
      logo={
        newLogo ? (
          <FastImage uri={newLogo} style={s.newLogo} />
        ) : (
          <TeamLogo logo={logo} name={name} size={TEAM_COVER_LOGO_SIZE} />
        )
      }
      photoButton={<Camera kind="photo" />}
      logoButton={<Camera kind="logo" />}
    />
  );
}

/** The picture that was picked and hasn't been sent yet. */
const usePicked = (kind: Kind) =>
  useStore(({ files }) => files.data.find(({ id, fileName }) => !id && fileName?.startsWith(kind))?.uri);

function Camera({ kind }: { kind: Kind }) {
  const s = useStyles();
  const { teamProfile } = useTheme();
  const { actions } = useAppStore();
  const { pickSquarePhoto } = useFilePicker();
  const pick = () =>
    pickSquarePhoto(kind, (picture) => {
      // Removes the earlier pick first, as `usePicked` takes the first match and could go on
      // showing the old picture.
      actions.clearFileByName(kind);
      // The new name ties the picture to its kind. Under a name like "IMG_1.jpg" it would never be
      // found.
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

const useStyles = styles(({ teamProfile }) => ({
  newLogo: {
    width: TEAM_COVER_LOGO_SIZE,
    height: TEAM_COVER_LOGO_SIZE,
    borderRadius: TEAM_COVER_LOGO_SIZE / 2,
  },
  camera: { borderRadius: 22, backgroundColor: teamProfile.cameraBtnColor },
}));
