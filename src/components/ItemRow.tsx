import type { ReactNode } from 'react';
import { Image, Text, View } from 'react-native';
import type { NullString } from '@/api/records';
import { styles, useTheme } from '@/theme/theme';
import { Icon, type IconName } from './Icon';
import { Row } from './Row';

interface ItemRowProps {
  title: string;
  subtitle?: string;
  detail?: string; // short, at the right
  icon?: IconName;
  picture?: string; // in place of the icon
  mark?: IconName; // small, on the corner of the picture
  selected?: boolean; // in lists to choose from: true or false, never left out
  onPress?: () => void;
  onLongPress?: () => void;
  children?: ReactNode; // at the end of the row
}

// One of many: a place, a season, a person.
export function ItemRow({ title, subtitle, detail, icon, picture, mark, selected, children, ...press }: ItemRowProps) {
  const s = useStyles();
  const colors = useTheme();
  return (
    <Row
      {...press}
      ground={selected ? colors.selectedRow : undefined}
      state={selected === undefined ? undefined : { selected }}
    >
      {(icon || picture) && <Avatar icon={icon} picture={picture} mark={mark} selected={selected} />}
      <View style={s.texts}>
        <Text numberOfLines={2} style={s.title}>
          {title}
        </Text>
        {subtitle ? (
          <Text numberOfLines={1} style={s.subtitle}>
            {subtitle}
          </Text>
        ) : null}
      </View>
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

// A member, respondent or player as the server writes them. Further props say what differs.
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
export const pictureOf = (image?: NullString) => (image?.Valid ? image.String : undefined);

interface AvatarProps {
  icon?: IconName;
  picture?: string;
  mark?: IconName;
  selected?: boolean;
  size?: number;
}

export function Avatar({ icon = 'person', picture, mark, selected, size = 40 }: AvatarProps) {
  const s = useStyles();
  const colors = useTheme();
  const round = { width: size, height: size, borderRadius: size / 2 };
  const [ground, sign, edge] =
    selected === undefined
      ? [colors.iconBackground, colors.icon, 'transparent']
      : selected
        ? [colors.selectedIconBackground, colors.selectedIcon, 'transparent']
        : [colors.unselectedIconBackground, colors.unselectedIcon, colors.unselectedIconBorder];
  return (
    <View>
      {picture && !selected ? (
        <Image source={{ uri: picture }} style={round} />
      ) : (
        <View style={[s.disc, round, { backgroundColor: ground, borderColor: edge }]}>
          <Icon name={selected ? 'check' : icon} size={size * 0.6} color={sign} />
        </View>
      )}
      {mark && (
        <View style={s.mark}>
          <Icon name={mark} size={11} color={colors.buttonText} />
        </View>
      )}
    </View>
  );
}

const useStyles = styles((colors) => ({
  texts: { flex: 1, gap: 2 },
  title: { fontSize: 16, color: colors.primaryText },
  subtitle: { fontSize: 13, color: colors.secondaryText },
  detail: { fontSize: 15, color: colors.hintText, maxWidth: '40%' },
  disc: { alignItems: 'center', justifyContent: 'center', borderWidth: 1 },
  mark: {
    position: 'absolute',
    right: -3,
    bottom: -3,
    width: 18,
    height: 18,
    borderRadius: 9,
    borderWidth: 2,
    borderColor: colors.content,
    backgroundColor: colors.mainColor,
    alignItems: 'center',
    justifyContent: 'center',
  },
}));
