import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import type { NullString } from '@/api/records';
import { styles, useTheme } from '@/theme/theme';
import { Avatar, pictureOf } from './Avatar';
import type { IconName } from './Icon';
import { Row } from './Row';

export { Avatar, pictureOf };

interface ItemRowProps {
  title: string;
  subtitle?: string;
  /** Short, at the right. */
  detail?: string;
  icon?: IconName;
  /** In place of the icon. */
  picture?: string;
  /** In place of both: a sign that its kind has of its own. */
  avatar?: ReactNode;
  /** Small, on the corner of the picture. */
  mark?: IconName;
  /** In lists to choose from: true or false, never left out. */
  selected?: boolean;
  disabled?: boolean;
  onPress?: () => void;
  onLongPress?: () => void;
  /** At the end of the row. */
  children?: ReactNode;
}

/** One of many: a place, a season, a person. */
export function ItemRow(props: ItemRowProps) {
  const { title, subtitle, detail, icon, picture, avatar, mark, selected, children, ...press } = props;
  const s = useStyles();
  const colors = useTheme();
  return (
    <Row
      {...press}
      ground={selected ? colors.selectedRow : undefined}
      state={selected === undefined ? undefined : { selected }}
    >
      {avatar ?? ((icon || picture) && <Avatar icon={icon} picture={picture} mark={mark} selected={selected} />)}
      {subtitle ? (
        <View style={s.texts}>
          <Text numberOfLines={2} style={s.title}>
            {title}
          </Text>
          <Text numberOfLines={1} style={s.subtitle}>
            {subtitle}
          </Text>
        </View>
      ) : (
        <Text numberOfLines={2} style={[s.title, s.texts]}>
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

export interface Person {
  userName: string;
  position?: string;
  number?: string;
  userProfileImage?: NullString;
}
type PersonRowProps = { person: Person } & Partial<ItemRowProps>;

/** A member, respondent or player as the server writes them. Further props say what differs. */
export const PersonRow = ({ person, ...rest }: PersonRowProps) => (
  <ItemRow
    title={person.userName}
    subtitle={person.position}
    detail={person.number && `#${person.number}`}
    icon="person"
    picture={pictureOf(person.userProfileImage)}
    {...rest}
  />
);

const useStyles = styles((colors) => ({
  texts: { flex: 1, minWidth: 0, gap: 1 },
  title: { fontSize: 16, lineHeight: 22, color: colors.primaryText },
  subtitle: { fontSize: 13, lineHeight: 18, color: colors.secondaryText },
  detail: { fontSize: 15, color: colors.secondaryText, maxWidth: '40%' },
}));
