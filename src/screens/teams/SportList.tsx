/*
 * Lists the sports that match the search text and hands the tapped one to onChoose, so the caller
 * decides what a choice means. The store holds both the search text and the filtered rows; typing
 * goes through filteringSport, which the list then reflects. The row for a sport that isn't listed
 * carries an extra button, which opens an inquiry sheet.
 */
import { useEffect } from 'react';
import { Button } from '@/components/buttons/Button';
import { Avatar } from '@/components/icons/Avatar';
import { List } from '@/components/lists/List';
import { ItemRow } from '@/components/rows/ItemRow';
import { t } from '@/i18n/t';
import type { ScreenProps } from '@/navigation/screen';
import { getSportIconName, isOtherSport } from '@/sports/sports';
import { useStore } from '@/store/kit/hooks';
import { useTheme } from '@/theme/theme';

type Sport = { id: number; name: string; selected?: boolean };

interface SportListProps extends Pick<ScreenProps, 'actions' | 'navigator'> {
  /**
   * Gets the whole sport, as callers may need its name along with its id.
   */
  onChoose: (sport: Sport) => void;
}

/** A searchable list of all sports, with a link to request a missing one. */
export function SportList({ actions, navigator, onChoose }: SportListProps) {
  // An effect may return nothing but a cleanup function, so void drops the result of the call.
  useEffect(() => void actions.fetchSportsIfNeeded(), [actions]);
  const sports = useStore((state) => state.sports);
  return (
    <List
      of={sports}
      rows={sports.filteredData}
      row={(sport) => (
        <>
          <SportRow sport={sport} onPress={() => onChoose(sport)} />
          {isOtherSport(sport.id) && (
            <Button type="flat" text="inquiryAddSportRequest" onPress={() => askForSport(navigator)} />
          )}
        </>
      )}
      search={{
        text: sports.query,
        placeholder: 'searchSportPlaceholder',
        nothing: { title: 'noResultsFound' },
        onChange: actions.filteringSport,
      }}
      empty={{ title: 'noResultsFound' }}
      onRefresh={actions.fetchSports}
    />
  );
}

function SportRow({ sport: { id, name, selected = false }, onPress }: { sport: Sport; onPress: () => void }) {
  const { selectedIcon, selectedIconBackground } = useTheme();
  // A selected sport gets the theme's colours for its icon; any other passes selected as false and
  // no colours, which leaves them to the avatar.
  const chosen = selected ? { color: selectedIcon, backgroundColor: selectedIconBackground } : { selected };
  return (
    <ItemRow
      title={name}
      subtitle={isOtherSport(id) ? t('sportNotListed') : undefined}
      avatar={<Avatar icon={getSportIconName(id)} {...chosen} />}
      selected={selected}
      onPress={onPress}
    />
  );
}

/**
 * Opens the inquiry sheet with subject and category already set for a sport request; the subject
 * stays editable.
 */
const askForSport = (navigator: ScreenProps['navigator']) =>
  navigator.showModal('inquirySheet', {
    inquiryType: 'addSports',
    subject: t('inquiryAddSportHeaderTitle'),
    ticketKey: 'add_sports',
    ticketValue: '',
    category: 'add sports',
    placeholder: t('inquiryAddSportContent'),
    submitConfirmation: t('sendRequestConfirmation'),
    enableSubjectField: true,
  });
