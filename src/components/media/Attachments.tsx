/*
 * Connects the store's list of open files with the form rows that show and change it. Picked files
 * go into the store through readFile, and the rows are drawn from what the store then holds, so no
 * component here keeps its own copy. Attachments handles a whole list, AttachedFile draws one
 * entry of it, and ProfilePhotoRow uses the same list for a single picture. Forms that use either
 * one therefore share that list.
 */
import { useEffect } from 'react';
import { Text } from 'react-native';
import type { NullString } from '@/api/records';
import { t } from '@/i18n/t';
import { useAppStore, useStore } from '@/store/kit/hooks';
import type { Actions } from '@/store/kit/types';
import { styles, useTheme } from '@/theme/theme';
import { getFileType } from '@/utils/files';
import { IconButton } from '../buttons/IconButton';
import { Avatar, avatarURL } from '../icons/Avatar';
import { Icon } from '../icons/Icon';
import { ActionRow, Label, Row } from '../rows/Row';
import { FastImage } from './FastImage';
import { useFilePicker } from './useFilePicker';

interface AttachmentsProps {
  /** The files of the record that the form edits. A newer list replaces them. */
  stored?: Parameters<Actions['readFiles']>[0];
  /** Takes photos only, and no more once there are this many. */
  maxPhotos?: number;
}

/** The open form's attachments and a row to add more. Demo teams can't add any. */
export function Attachments({ stored, maxPhotos }: AttachmentsProps) {
  const { actions } = useAppStore();
  const files = useStore((state) => state.files.data);
  // Hides just the row that adds files. Those already in the list stay visible and can be removed.
  const isDemo = useStore(({ currentTeam }) => currentTeam.teamType === 'demo');
  const { pickAttachments, pickPhotos } = useFilePicker();
  // Zero works like no limit: both choose pickAttachments and leave the row enabled. With a limit
  // of 3, photos alone are offered and the row is disabled once three files are in the list.
  const pick = maxPhotos ? pickPhotos : pickAttachments;
  // Runs again whenever stored is a different array, even one with equal contents, so the caller
  // should pass the same array until the record really changes.
  useEffect(() => {
    if (stored) actions.readFiles(stored);
  }, [actions, stored]);
  return (
    <>
      {!isDemo && (
        <ActionRow
          label="attachFile"
          icon="attach-file"
          disabled={!!maxPhotos && files.length >= maxPhotos}
          onPress={() => pick((picked) => picked.forEach(actions.readFile))}
        />
      )}
      {files.map(({ uri, fileName, type }, i) => (
        <AttachedFile
          key={uri}
          uri={uri}
          name={fileName}
          type={type || getFileType(fileName || uri)}
          onRemove={() => actions.deleteFile(i)}
        />
      ))}
    </>
  );
}

interface AttachedFileProps {
  uri: string;
  name?: string;
  /**
   * Anything that doesn't start with 'image', including undefined, gets the PDF icon.
   */
  type?: string;
  onRemove: () => void;
}

/**
 * The remove button's spoken label includes the file name, so that several rows can be told apart;
 * a nameless file is called a photo there.
 */
export function AttachedFile({ uri, name, type, onRemove }: AttachedFileProps) {
  const s = useStyles();
  const { hintText } = useTheme();
  return (
    <Row>
      {type?.startsWith('image') ? (
        <FastImage uri={uri} style={s.picture} />
      ) : (
        <Icon name="picture-as-pdf" size={44} color={hintText} />
      )}
      <Text numberOfLines={1} style={s.name}>
        {name}
      </Text>
      <IconButton
        icon="cancel"
        name={`${t('label.remove')}: ${name || t('photo')}`}
        color={hintText}
        onPress={onRemove}
      />
    </Row>
  );
}

/** A profile photo picker. Shows the picked photo, or else the stored one. */
export function ProfilePhotoRow({ stored }: { stored?: NullString }) {
  const { actions } = useAppStore();
  // Undefined until a photo has been picked, which lets the stored one show.
  const picked = useStore((state) => state.files.data[0]?.uri);
  const { pickSquarePhoto } = useFilePicker();
  const pick = () =>
    pickSquarePhoto('portrait', (picture) => {
      // The row shows the first file in the list, so the earlier pick is cleared before the new
      // one is read. Otherwise a second pick would be added behind the first and stay unseen.
      actions.clearFiles();
      actions.readFile(picture);
    });
  return (
    <Row height={104} onPress={pick}>
      <Avatar size={80} picture={picked ?? avatarURL(stored)} />
      <Label text={t('profileImage')} />
    </Row>
  );
}

const useStyles = styles((colors) => ({
  picture: { width: 44, height: 44, borderRadius: 4 },
  name: { flex: 1, fontSize: 15, color: colors.primaryText },
}));
