/*
 * Draws the form rows for picked files, which all come from one list, `state.files.data`.
 * `Attachments` gives every entry a row and names the entry to delete by its place in the list,
 * while `PortraitRow` looks at the first entry alone. Neither keeps state of its own: they hand
 * `actions` to the pickers and draw what the store then holds.
 */
import { Image, Pressable, Text } from 'react-native';
import type { NullString } from '@/api/records';
import { t } from '@/i18n/t';
import type { Actions } from '@/store/kit/types';
import { useStore } from '@/store/kit/use';
import { styles, useTheme } from '@/theme/theme';
import { Icon } from './Icon';
import { Avatar, pictureOf } from './ItemRow';
import { pickFile, pickPortrait } from './pickFile';
import { ActionRow, Label, Row } from './Row';

// The attachments of the open form: a row to add one, and a row for each.
export function Attachments({ actions }: { actions: Actions }) {
  const s = useStyles();
  const colors = useTheme();
  // The rows must keep the order of this list, since a row's index is what `deleteFile` gets. The
  // index in the key also keeps two files of the same name apart. A file without a type gets the
  // PDF icon.
  const files = useStore((state) => state.files.data);
  return (
    <>
      <ActionRow label="attachFile" icon="attach-file" onPress={() => pickFile(actions)} />
      {files.map(({ uri, fileName, type }, i) => (
        <Row key={`${i} ${fileName}`}>
          {type?.startsWith('image') ? (
            <Image source={{ uri }} style={s.picture} />
          ) : (
            <Icon name="picture-as-pdf" size={44} color={colors.hintText} />
          )}
          <Text numberOfLines={1} style={s.name}>
            {fileName}
          </Text>
          <Pressable
            accessibilityRole="button"
            accessibilityLabel={`${t('delete')}: ${fileName}`}
            style={s.remove}
            onPress={() => actions.deleteFile(i)}
          >
            <Icon name="cancel" size={20} color={colors.hintText} />
          </Pressable>
        </Row>
      ))}
    </>
  );
}

// The photo of a person: the one just picked, else the stored one.
export function PortraitRow({ stored, actions }: { stored: NullString; actions: Actions }) {
  // Undefined while the list is empty, so that the stored photo shows through the `??` below.
  const picked = useStore((state) => state.files.data[0]?.uri);
  return (
    <Row height={104} onPress={() => pickPortrait(actions)}>
      <Avatar size={80} picture={picked ?? pictureOf(stored)} />
      <Label text={t('profileImage')} />
    </Row>
  );
}

/**
 * The button is 44 wide round an icon of 20, which leaves 12 on either side. The margin of -12
 * takes that back, so the icon itself ends at the row's edge.
 */
const useStyles = styles((colors) => ({
  picture: { width: 44, height: 44, borderRadius: 4 },
  name: { flex: 1, fontSize: 15, color: colors.primaryText },
  remove: { width: 44, height: 44, marginRight: -12, alignItems: 'center', justifyContent: 'center' },
}));
