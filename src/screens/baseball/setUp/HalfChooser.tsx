/*
 * Shows the open game's teams as two radio buttons and reports the tapped one as a boolean. It
 * keeps no choice of its own: the caller holds half, gets the new value through onChange and
 * passes it back, which turns both teams over together. Names and our logo come from the event in
 * the store.
 */
import { Pressable, Text, View } from 'react-native';
import type { NullString } from '@/api/records';
import { Icon } from '@/components/icons/Icon';
import { TeamLogo } from '@/components/icons/TeamLogo';
import { t } from '@/i18n/t';
import { only, useStore } from '@/store/kit/hooks';
import { styles, useTheme } from '@/theme/theme';

interface HalfChooserProps {
  /** Our team bats first, in the top of each inning. */
  half: boolean;
  /**
   * Gets true for our team and false for the opponent, also when the tapped team is the chosen one
   * already.
   */
  onChange: (half: boolean) => void;
}

/** The open game's two teams side by side, of which one is chosen to bat first. */
export function HalfChooser({ half, onChange }: HalfChooserProps) {
  const s = useStyles();
  const { teamName, teamLogo, opponent } = useStore(({ event }) =>
    only(event.data, 'teamName', 'teamLogo', 'opponent'),
  );
  return (
    <View role="radiogroup" aria-label={t('baseballSelectHalfTitle')} style={s.teams}>
      <Team name={teamName} logo={teamLogo} isFirst={half} onPress={() => onChange(true)} />
      <Team name={opponent?.name ?? t('tbd')} isFirst={!half} onPress={() => onChange(false)} />
    </View>
  );
}

interface TeamProps {
  name: string;
  /**
   * Left out for the opponent, whose logo gets just the name.
   */
  logo?: NullString;
  isFirst: boolean;
  onPress: () => void;
}

/**
 * Used by the logo and by the round covers on top of it, so they keep the same size.
 */
const LOGO_SIZE = 80;

function Team({ name, logo, isFirst, onPress }: TeamProps) {
  const s = useStyles();
  const { filterIcon } = useTheme();
  // Shown below the logo and also part of the spoken name, as in "Night Owls, Bottom".
  const half = t(isFirst ? 'baseballTopOfInning' : 'baseballBottomOfInning');
  return (
    <Pressable
      role="radio"
      aria-checked={isFirst}
      aria-label={`${name}, ${half}`}
      style={({ pressed }) => [s.team, pressed && s.pressed]}
      onPress={onPress}
    >
      <Text numberOfLines={3} style={s.name}>
        {name}
      </Text>
      <View>
        <TeamLogo logo={logo} name={name} size={LOGO_SIZE} />
        <View style={[s.cover, s.tint, isFirst ? s.first : s.second]} />
        {isFirst && (
          <View style={s.cover}>
            <Icon name="check" size={48} color={filterIcon} allowFontScaling={false} />
          </View>
        )}
      </View>
      <Text style={[s.half, isFirst && s.firstHalf]}>{half}</Text>
    </Pressable>
  );
}

/**
 * The tint's opacity would fade its children too, so the check mark has a cover of its own above
 * it. The name grows to fill the column, which keeps both logos level when one name takes more
 * lines than the other.
 */
const useStyles = styles((colors) => ({
  teams: { flexDirection: 'row', backgroundColor: colors.content },
  team: { flex: 1, alignItems: 'center', gap: 12, padding: 16 },
  pressed: { backgroundColor: colors.selectedRow },
  name: { flexGrow: 1, fontSize: 16, lineHeight: 22, textAlign: 'center', color: colors.primaryText },
  cover: {
    position: 'absolute',
    width: LOGO_SIZE,
    height: LOGO_SIZE,
    borderRadius: LOGO_SIZE / 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
  tint: { opacity: 0.7 },
  first: { backgroundColor: colors.selectedFilter },
  second: { backgroundColor: colors.unselectedFilter },
  half: { fontSize: 16, lineHeight: 22, color: colors.secondaryText },
  firstHalf: { fontWeight: '700', color: colors.primaryText },
}));
