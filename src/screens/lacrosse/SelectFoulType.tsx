/*
 * Offers the foul types that fit the sport, one tab per category, and writes the tapped one into
 * the open entry form. The types live in the store, where the fetch on mount puts them. The choice
 * goes back through the shared form field, so the form screen gets no result from the navigator.
 */
import { useLayoutEffect } from 'react';
import type { FoulType } from '@/api/records';
import { List } from '@/components/lists/List';
import { ItemRow } from '@/components/rows/ItemRow';
import { TabPages } from '@/components/tabs/TabPages';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { isMensLacrosse } from '@/sports/sports';
import { useField, useStore } from '@/store/kit/hooks';

export interface FoulTypeChoice {
  foulTypeId: number;
  foulTypeName: string;
}

/**
 * The order here is the order of the tabs. A type whose category is missing from the sport's list
 * appears on no tab.
 */
const categoriesOf = (sportId: number): FoulType['foulType'][] =>
  isMensLacrosse(sportId) ? ['technical', 'personal'] : ['minor', 'major', 'goalcircle'];

/** Picks the type of the foul in the open entry form. */
export const SelectFoulType: Screen<{ sportId: number }> = ({ actions, navigator, route }) => {
  const foulTypes = useStore((state) => state.foulTypes);
  const [chosen, choose] = useField<FoulTypeChoice | undefined>('scoreEntry.formData.foulType');
  useLayoutEffect(() => void actions.fetchFoulTypes(), [actions]);

  const row = ({ id, name }: FoulType) => {
    const pick = () => {
      // The name is stored along with the id, so the form can show the choice without looking the
      // type up again.
      choose({ foulTypeId: id, foulTypeName: name });
      void navigator.pop();
    };
    return <ItemRow icon="label" title={name} selected={id === chosen?.foulTypeId} onPress={pick} />;
  };
  // The types hardly ever change, so those loaded for the last foul can be picked without waiting.
  const status = { ...foulTypes, loading: foulTypes.loading && !foulTypes.data.length };
  const pages = categoriesOf(route.sportId).map((category) => ({
    title: t(category === 'goalcircle' ? 'goalCircle' : category),
    content: (
      <List
        of={status}
        rows={foulTypes.data.filter(({ foulType }) => foulType === category)}
        row={row}
        onRefresh={actions.refreshFoulTypes}
      />
    ),
  }));
  return <TabPages pages={pages} />;
};
