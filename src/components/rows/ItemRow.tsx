import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import type { NullString } from '@/api/records';
import { maxTextScale } from '@/theme/maxTextScale';
import { styles, useTheme } from '@/theme/theme';
import { Avatar, avatarURL } from '../icons/Avatar';
import type { IconName } from '../icons/Icon';
import { Row } from './Row';

interface ItemRowProps {
  title: string;
  subtitle?: string;
  /** Default: 2. Of a long text one is enough. */
  subtitleLines?: number;
  /** Short text on the right. */
  detail?: string;
  icon?: IconName;
  /** Replaces `icon`. */
  picture?: string;
  /** Replaces both `icon` and `picture`. */
  avatar?: ReactNode;
  /** A badge icon on the avatar. */
  mark?: IconName;
  /** Pass a boolean in selection lists; undefined means not selectable. */
  selected?: boolean;
  disabled?: boolean;
  onPress?: () => void;
  onLongPress?: () => void;
  /** Rendered at the end of the row. */
  children?: ReactNode;
}

/** A list row with an avatar, a title and optional details. */
export function ItemRow(props: ItemRowProps) {
  const { title, subtitle, subtitleLines, detail, icon, picture, avatar, mark, selected, children, ...press } = props;
  const s = useStyles();
  const colors = useTheme();
  return (
    <Row
      {...press}
      backgroundColor={selected ? colors.selectedRow : undefined}
      state={selected === undefined ? undefined : { selected }}
    >
      {avatar ?? ((icon || picture) && <Avatar icon={icon} picture={picture} mark={mark} selected={selected} />)}
      {subtitle ? (
        <View style={s.texts}>
          <Text numberOfLines={3} style={s.title}>
            {title}
          </Text>
          <Text numberOfLines={subtitleLines ?? 2} maxFontSizeMultiplier={maxTextScale.line} style={s.subtitle}>
            {subtitle}
          </Text>
        </View>
      ) : (
        <Text numberOfLines={3} style={[s.title, s.texts]}>
          {title}
        </Text>
      )}
      {detail ? (
        <Text numberOfLines={1} style={s.detail}>
          {detail}
        </Text>
      ) : null}
      {children}
    </Row>
  );
}

interface Person {
  userName: string;
  position?: string;
  number?: string;
  userProfileImage?: NullString;
}
type PersonRowProps = { person: Person } & Partial<ItemRowProps>;

/** The row of a member, respondent or player. Other props override the defaults. */
export const PersonRow = ({ person, ...rest }: PersonRowProps) => (
  <ItemRow
    title={person.userName}
    subtitle={person.position}
    detail={person.number && `#${person.number}`}
    icon="person"
    picture={avatarURL(person.userProfileImage)}
    {...rest}
  />
);

const useStyles = styles((colors) => ({
  texts: { flex: 1, minWidth: 0, gap: 1 },
  title: { fontSize: 16, lineHeight: 22, color: colors.primaryText },
  subtitle: { fontSize: 13, lineHeight: 18, color: colors.secondaryText },
  detail: { fontSize: 15, color: colors.secondaryText, maxWidth: '40%' },
}));
