/*
 * Shows both sides of a game as large buttons and opens the chosen side's score. The choice is
 * kept in the store as `isFlipped` and is not passed in the route, so it has to be set before
 * `teamScore` is pushed.
 */
import { Pressable, Text, View } from 'react-native';
import { Avatar, avatarURL } from '@/components/icons/Avatar';
import { Form } from '@/components/layout/Form';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { useGame } from '@/screens/shared/scoreEntries/useGame';
import { maxTextScale } from '@/theme/maxTextScale';
import { styles } from '@/theme/theme';

/** Asks whose stats are to be edited. */
export const SelectLacrosseTeam: Screen<{ gameId: number }> = ({ route: { gameId }, ...context }) => {
  const s = useStyles();
  const { game, placeholder } = useGame(context, gameId);
  // Both hooks stand above this return, so they run in the same order whether or not the game has
  // loaded. Below it `game` can be read.
  if (placeholder) return placeholder;
  const { teamName, teamLogo, opponent } = game.event;

  // The opponent is given no picture, so its avatar has just the name to go by. A game without an
  // opponent still offers that side, under the `tbd` text.
  const side = (isOpponent: boolean, name: string, picture?: string) => {
    const choose = () => {
      // Set for our own side too, which clears a flip left from an earlier choice.
      context.actions.change('isFlipped', isOpponent);
      void context.navigator.push('teamScore', { gameId });
    };
    return (
      <Pressable
        role="button"
        aria-label={name}
        style={({ pressed }) => [s.side, pressed && s.pressed]}
        onPress={choose}
      >
        <Text maxFontSizeMultiplier={maxTextScale.line} style={s.name}>
          {name}
        </Text>
        <Avatar size={80} text={name} picture={picture} />
      </Pressable>
    );
  };
  return (
    <Form>
      <Text style={s.prompt}>{t('selectTeamToEdit')}</Text>
      <View style={s.sides}>
        {side(false, teamName, avatarURL(teamLogo))}
        {side(true, opponent?.name ?? t('tbd'))}
      </View>
    </Form>
  );
};

const useStyles = styles((colors) => ({
  prompt: {
    margin: 16,
    marginTop: 64,
    marginBottom: 44,
    fontSize: 16,
    lineHeight: 22,
    textAlign: 'center',
    color: colors.primaryText,
  },
  sides: { flexDirection: 'row' },
  side: { flex: 1, alignItems: 'center', justifyContent: 'flex-end', gap: 12, padding: 16 },
  pressed: { backgroundColor: colors.selectedRow },
  name: { fontSize: 16, lineHeight: 22, fontWeight: '600', textAlign: 'center', color: colors.primaryText },
}));
