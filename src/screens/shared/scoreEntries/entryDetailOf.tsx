/*
 * Builds the detail screen of one saved entry from a function that describes its kind. The route's
 * game id leads to the game, the game to the kind, and the kind's list to the entry with the
 * route's entry id. That search is repeated in each render rather than kept in state, so the card
 * follows the score in the store.
 */
import { InfoCard } from '@/components/cards/InfoCard';
import { ErrorView } from '@/components/feedback/ErrorView';
import { Form } from '@/components/layout/Form';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { useTopBar } from '@/navigation/useTopBar';
import { editEntry, entryTarget } from './entryActions';
import type { BaseForm, EntryParams, KindOf } from './entryKind';
import { SavingNotice } from './SavingNotice';
import { StaleScoreNotice } from './StaleScoreNotice';
import { useGame } from './useGame';

/** The screen that shows one saved entry of a kind, as the score holds it. */
export const entryDetailOf =
  <Entry extends { id: number; description: string }, Values extends BaseForm>(
    kindOf: KindOf<Entry, Values>,
  ): Screen<EntryParams> =>
  ({ route, ...context }) => {
    const { game, placeholder } = useGame(context, route.gameId);
    const kind = game && kindOf(game, route);
    // Stands above the early returns because a hook must run in every render; the title is
    // undefined until there is a kind.
    useTopBar({ title: kind?.title });
    if (placeholder) return placeholder;
    const entry = kind?.entries(game.score)?.find(({ id }) => id === route.entryId);
    if (!kind || !entry) return <ErrorView message={t('label.entryDeleted')} />;

    const buttons = {
      onPressEdit: () => editEntry(context, game, kind, entry),
      onPressDelete() {
        context.actions.deleteScoreEntry(entryTarget(game, kind, kind.toForm(entry)), entry.id);
        // Follows at once, without awaiting what the delete returns.
        void context.navigator.pop();
      },
      deleteConfirmation: kind.deleteConfirmation,
    };
    return (
      <>
        <StaleScoreNotice />
        <Form>
          <InfoCard {...kind.card(entry)} content={entry.description} {...(!kind.isReadOnly?.(entry) && buttons)} />
        </Form>
        <SavingNotice />
      </>
    );
  };
