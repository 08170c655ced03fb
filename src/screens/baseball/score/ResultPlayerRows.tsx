/*
 * Renders the form rows for credited players and for MVPs, each of which opens a selection screen.
 * The rows hold no state of their own: they show what the store's forms contain, so a choice made
 * on those screens appears here as soon as it is stored.
 */
import { Section } from '@/components/layout/Form';
import { SelectRow } from '@/components/rows/Row';
import type { Navigator } from '@/navigation/screen';
import { MvpsFailedNotice } from '@/screens/shared/scores/GameMvpPlayers';
import { useAppStore, useStore } from '@/store/kit/hooks';
import { resultPlayerSlots } from '@/store/scores/scoreForm';
import type { OurResult } from './formTotals';
import { resultPlayerTexts } from './resultPlayerTexts';

interface RowsProps {
  gameId: number;
  navigator: Navigator;
}

/** The score form's credited players. */
export function ResultPlayerRows({ gameId, navigator, result }: RowsProps & { result: OurResult }) {
  // A slot counts as filled only if `Valid` is set; a name left in an invalid one is not shown.
  const players = useStore(({ scoreForm }) => scoreForm.baseballResultPlayer);
  return (
    <Section>
      {resultPlayerSlots.map((slot) => (
        <SelectRow
          key={slot}
          label={resultPlayerTexts[slot].label}
          value={players[slot].Valid ? players[slot].playerName : undefined}
          onPress={() => navigator.push('baseballSelectResultPlayer', { gameId, slot, result })}
        />
      ))}
    </Section>
  );
}

/** The MVP form: its players, and a row for another one. */
export function MvpRows({ gameId, navigator }: RowsProps) {
  const { actions } = useAppStore();
  const { formData, isLoaded } = useStore(({ gameMvp }) => ({ formData: gameMvp.formData, isLoaded: gameMvp.loaded }));
  // MVPs that aren't loaded give a notice instead of rows, so an empty form can't be mistaken for
  // a game without MVPs.
  if (!isLoaded) return <MvpsFailedNotice />;
  const edit = (index: number) => {
    // Must come before the modal opens: its parameters carry only the game, so the index in the
    // store is what tells which row is edited.
    actions.change('gameMvp.selectedFormDataIndex', index);
    return navigator.showModal('baseballSelectGameMvp', { gameId });
  };
  return (
    <Section>
      {formData.map(({ player }, index) => (
        <SelectRow key={player.id} label="mvp" value={player.name} onPress={() => edit(index)} />
      ))}
    </Section>
  );
}
