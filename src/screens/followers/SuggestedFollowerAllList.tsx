/*
 * Lists every suggestion with a button that adds them all after a confirmation. The rows come from
 * the shared suggestions query, so answering one shortens the list, and the screen asks its host
 * to close once the list has run empty.
 */
import { useContext, useEffect, useRef } from 'react';
import { PointAddButton } from '@/components/buttons/PointAddButton';
import { confirm } from '@/components/dialogs/dialogs';
import { List } from '@/components/lists/List';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { FormHostContext } from '@/navigation/useOwnForm';
import { ListHeading } from '@/screens/shared/followers/ListHeading';
import { useSuggestions } from '@/screens/shared/followers/useSuggestions';
import { SuggestionRow } from './FollowerSuggestList';
import { useListState } from './useListState';

/** All suggested followers. It closes when the last one has gone. */
export const SuggestedFollowerAllList: Screen = (props) => {
  const query = useSuggestions();
  const { rows } = query;
  const hasRows = rows.length > 0;

  const host = useContext(FormHostContext);
  const hadRows = useRef(false);
  // The ref holds whether the previous run had rows. Going from 1 row to 0 closes the screen,
  // while a list that starts empty, as during the first load, stays open and can show its empty
  // text.
  useEffect(() => {
    if (hadRows.current && !hasRows) host?.whenInView(host.close);
    hadRows.current = hasRows;
  }, [hasRows, host]);

  // Adds the rows of the render in which the button was pressed, even if the list changes while
  // the dialog is open.
  const addAll = () => confirm(t('inviteAllFollowerCandidateConfirmation'), () => props.actions.createFollowers(rows));
  return (
    <List
      {...useListState([query])}
      rows={rows}
      row={(follower) => <SuggestionRow key={follower.id} follower={follower} {...props} />}
      top={
        hasRows && (
          <ListHeading title={`${t('followerSuggest.title')} (${rows.length})`}>
            <PointAddButton text="followerSuggest.bulkAddFollowerButton" onPress={addAll} />
          </ListHeading>
        )
      }
      empty={{ title: 'label.noSuggestions' }}
    />
  );
};
