/*
 * Edits a game's settings in a form that lives in the store under gameSettings.formData. The form
 * is filled from the game, its fields write back to that one entry, and saving sends it for the
 * game by updateGameSettings. Before that, the button in the top bar compares the game's score and
 * present settings with the form, and asks first if bouts may be lost.
 */
import type { GameSettings } from '@/api/records';
import { confirm } from '@/components/dialogs/dialogs';
import { ChoiceField, ChoiceRow, SwitchRow } from '@/components/fields';
import { CountField } from '@/components/fields/CountInput';
import { Form, Section } from '@/components/layout/Form';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { useLastShown } from '@/navigation/useLastShown';
import { useRecordForm } from '@/navigation/useRecordForm';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { useGame } from '@/screens/shared/scoreEntries/useGame';
import { useField } from '@/store/kit/hooks';
import { mayResetBouts, singleBout } from '@/store/scores/gameSettings';

/**
 * The number of players that a game gets when it is switched to a team match. The scorer can
 * change it afterwards.
 */
const TEAM_SIZE = 5;
/** A point's form lists every bout, so a mistyped number in the millions would freeze it. */
const MAX_PLAYER_DIGITS = 3;

/** Whether a game is a single bout or a team match, and how many bouts that has. */
export const EditGeneralCombatSportsGameSettings: Screen<{ gameId: number }> = ({ route, ...context }) => {
  const { actions } = context;
  const { gameId } = route;
  const { game: loaded, placeholder } = useGame(context, gameId);
  const game = useLastShown('game', loaded, { onlyIfTyped: true });
  useRecordForm('gameSettings', gameId, {
    fill: () => actions.setGameSettingsFormData(gameId),
    load: () => actions.fetchGameSettings(gameId),
  });
  const [form, setForm] = useField<GameSettings>('gameSettings.formData');
  const { save } = useSave({
    keys: ['gameSettings.formData'],
    isSingle: true,
    closes: 'atOnce',
    send: () => actions.updateGameSettings(gameId),
  });
  useTopBar({
    right: [{ text: 'saveNavButton', disabled: !game }],
    // The form has to be compared before save runs, because afterwards it would be too late to
    // cancel. Without a game there is nothing to compare with, and the button is disabled.
    onPressAction: () =>
      game && mayResetBouts(game.score, game.gameSettings, form)
        ? confirm(t('confirmChangingGameSettings'), save, { danger: true })
        : save(),
  });
  return game ? <ConfigureGameSettings form={form} onChange={setForm} /> : placeholder;
};

/**
 * The competition and the number of players hand a whole new form to onChange, while the other
 * rows write to the store path in their model. An emptied number becomes 0, which the field shows
 * as blank with its placeholder.
 */
function ConfigureGameSettings({ form, onChange }: { form: GameSettings; onChange: (form: GameSettings) => void }) {
  return (
    <Form>
      <Section>
        <ChoiceField<GameSettings['competition']>
          label="competitionType"
          choices={[
            ['individual', t('individualCompetition')],
            ['team', t('teamCompetition')],
          ]}
          value={form.competition}
          onChange={(competition) => {
            // Choosing the present competition again must change nothing, or a team match of 3
            // would jump to 5 players. A change to individual replaces the whole form, so no team
            // setting is carried over.
            if (competition !== form.competition)
              onChange(competition === 'individual' ? singleBout : { ...form, competition, playerNum: TEAM_SIZE });
          }}
        />
        {form.competition === 'team' && (
          <>
            <ChoiceRow
              model="gameSettings.formData.teamCompetition"
              label="teamCompetitionType"
              choices={[
                ['matchup', t('matchupCompetition')],
                ['tournament', t('tournamentCompetition')],
              ]}
            />
            <CountField
              selectTextOnFocus
              label="numOfPlayers"
              placeholder="1"
              maxLength={MAX_PLAYER_DIGITS}
              value={form.playerNum > 0 ? String(form.playerNum) : ''}
              onChange={(text) => onChange({ ...form, playerNum: Number(text) })}
            />
            <SwitchRow model="gameSettings.formData.extraPeriod" label="extraPeriod" />
          </>
        )}
      </Section>
    </Form>
  );
}
