/*
 * Shows a record from top to bottom: a person, a heading, rows of icon and text, free text, the
 * caller's children and the buttons to edit or delete. Each part is left out when its prop is
 * missing, so callers pass just what a record has. Editing runs at once, while deleting goes
 * through a confirmation dialog first.
 */
import type { ReactNode } from 'react';
import { Pressable, Text, View } from 'react-native';
import { column } from '@/theme/layoutMetrics';
import { styles, useTheme } from '@/theme/theme';
import { thumbnail } from '@/utils/images';
import { Button } from '../buttons/Button';
import { confirm } from '../dialogs/dialogs';
import { Avatar } from '../icons/Avatar';
import { Icon, type IconName } from '../icons/Icon';
import { LinkedText } from '../text/LinkedText';

interface InfoCardAttribute {
  icon: IconName;
  text: string;
  color?: string;
  /** Makes the text a link. */
  onPress?: () => void;
}

interface InfoCardProps {
  /** The person that the record is about. */
  profile?: { imgURL?: string; primaryText?: string; secondaryText?: string; number?: string | number };
  title?: string;
  /**
   * Icon and text together form the React key, so two attributes may share one of them but not
   * both.
   */
  attributes?: readonly InfoCardAttribute[];
  /** Free text; URLs in it become links. */
  content?: string;
  children?: ReactNode;
  onPressEdit?: () => void;
  /** Called after the user confirms `deleteConfirmation`. */
  onPressDelete?: () => void;
  deleteConfirmation?: string;
}

/** The detail card of a record such as a goal, an opponent or a place. */
export function InfoCard({ profile, title, attributes = [], content, children, ...press }: InfoCardProps) {
  const s = useStyles();
  // `onPressDelete` is handed to `confirm` rather than called here. With neither callback the
  // whole row of buttons goes, together with its margin.
  const { onPressEdit, onPressDelete, deleteConfirmation = '' } = press;
  return (
    <View style={s.card}>
      {profile && <Profile {...profile} />}
      {title ? (
        <Text role="heading" style={s.title}>
          {title}
        </Text>
      ) : null}
      {attributes.map((attribute) => (
        <Attribute key={`${attribute.icon} ${attribute.text}`} {...attribute} />
      ))}
      {content ? <LinkedText style={s.content}>{content}</LinkedText> : null}
      {children}
      {(onPressEdit || onPressDelete) && (
        <View style={s.actions}>
          {onPressEdit && <Button type="flat" text="edit" onPress={onPressEdit} />}
          {onPressDelete && (
            <Button
              type="flat"
              danger
              text="delete"
              onPress={() => confirm(deleteConfirmation, onPressDelete, { danger: true })}
            />
          )}
        </View>
      )}
    </View>
  );
}

/**
 * The name may take two lines when it stands alone, but one when `secondaryText` sits below it. A
 * missing `imgURL` skips `thumbnail`. The number 0 is falsy and draws nothing, whereas the string
 * "0" gives "#0".
 */
function Profile({ imgURL, primaryText, secondaryText, number }: NonNullable<InfoCardProps['profile']>) {
  const s = useStyles();
  return (
    <View style={s.profile}>
      <Avatar picture={imgURL && thumbnail(imgURL)} icon="person" />
      <View style={s.names}>
        <Text numberOfLines={secondaryText ? 1 : 2} style={s.name}>
          {primaryText}
        </Text>
        {secondaryText ? (
          <Text numberOfLines={1} style={s.hint}>
            {secondaryText}
          </Text>
        ) : null}
      </View>
      {number ? <Text style={s.hint}>{`#${number}`}</Text> : null}
    </View>
  );
}

/**
 * With `onPress` the entire text is one link; without it, `LinkedText` draws the text. `color`
 * tints the icon alone.
 */
function Attribute({ icon, text, color, onPress }: InfoCardAttribute) {
  const s = useStyles();
  const { secondaryText } = useTheme();
  return (
    <View style={s.attribute}>
      <Icon name={icon} color={color ?? secondaryText} />
      {onPress ? (
        <Pressable role="link" style={s.link} onPress={onPress}>
          <Text style={s.linkText}>{text}</Text>
        </Pressable>
      ) : (
        <LinkedText style={s.text}>{text}</LinkedText>
      )}
    </View>
  );
}

/**
 * `link` repeats the row's minimum height of 44 because the row centres its children, which would
 * otherwise leave a touch area only as high as the text.
 */
const useStyles = styles((colors) => ({
  card: { ...column, padding: 16, backgroundColor: colors.content },
  profile: { flexDirection: 'row', alignItems: 'center', gap: 16, marginBottom: 16 },
  names: { flex: 1 },
  name: { fontSize: 16, lineHeight: 22, color: colors.primaryText },
  hint: { fontSize: 14, lineHeight: 20, color: colors.hintText },
  title: { fontSize: 20, lineHeight: 27, marginBottom: 8, color: colors.primaryText },
  attribute: { flexDirection: 'row', alignItems: 'center', gap: 16, minHeight: 44 },
  text: { flex: 1 },
  link: { flex: 1, minHeight: 44, justifyContent: 'center' },
  linkText: { fontSize: 16, lineHeight: 23, color: colors.textLink, textDecorationLine: 'underline' },
  content: { marginTop: 12 },
  actions: { flexDirection: 'row', justifyContent: 'flex-end', marginTop: 8, marginRight: -8 },
}));
