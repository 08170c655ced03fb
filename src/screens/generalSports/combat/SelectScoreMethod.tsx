/*
 * Lists the score methods of the game's setting, narrowed by a search text, and stores the picked
 * one in the open point's form. The choice is shared through the store, so the form beneath shows
 * it as soon as this screen is popped.
 */
import { useState } from 'react';
import type { ScoreMethod } from '@/api/records';
import { Avatar } from '@/components/icons/Avatar';
import { List } from '@/components/lists/List';
import { ItemRow } from '@/components/rows/ItemRow';
import { translateDynamic } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { useGame } from '@/screens/shared/scoreEntries/useGame';
import { combatSportScoreMethodName } from '@/sports/periods';
import { useField } from '@/store/kit/hooks';

/** Picks the technique of the point in the open form. The next point starts with it too. */
export const SelectScoreMethod: Screen<{ gameId: number }> = ({ route, ...context }) => {
  const { game, placeholder } = useGame(context, route.gameId);
  const [chosen, choose] = useField<ScoreMethod | undefined>('scoreEntry.formData.method');
  const [text, setText] = useState('');
  if (placeholder) return placeholder;

  function pick(method: ScoreMethod) {
    choose(method);
    // Besides the open form, the values remembered for points are changed, which is where the next
    // point gets its method from.
    context.actions.change('scoreEntry.lastValues.points', { method });
    void context.navigator.pop();
  }
  // The search runs on the translated names and ignores case and outer spaces, so "IPP" finds
  // Ippon. An empty text is part of every name and leaves the list whole.
  const methods = (game.scoreSetting.scoreMethods ?? []).filter(({ name }) =>
    translateDynamic(name).toLowerCase().includes(text.trim().toLowerCase()),
  );
  const nothing = { title: 'noResultsFound' } as const;
  return (
    <List
      of={{ loaded: true }}
      rows={methods}
      row={(method) => {
        // Compared by id, because the form may hold another object for the same method.
        const selected = method.id === chosen?.id;
        const mark = combatSportScoreMethodName(game.score.sportId, method.name);
        return (
          <ItemRow
            title={translateDynamic(method.name)}
            avatar={<Avatar text={mark} selected={selected} />}
            selected={selected}
            onPress={() => pick(method)}
          />
        );
      }}
      empty={nothing}
      search={{ text, placeholder: 'searchScoreMethodPlaceholder', nothing, onChange: setText }}
    />
  );
};
