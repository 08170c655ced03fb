import { Button } from '@/components/buttons/Button';
import { TextField } from '@/components/fields/TextField';
import { Form, Section } from '@/components/layout/Form';
import type { Screen } from '@/navigation/screen';
import { useOnClosed } from '@/navigation/useOnClosed';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { useField, useStore } from '@/store/kit/hooks';

/** Takes the code of the team that invited this one. A team can enter it only once. */
export const ReceiveReferralCode: Screen = ({ actions, navigator }) => {
  const inviterCode = useStore(({ currentTeam }) => currentTeam.inviterCode);
  const [code, setCode] = useField<string>('referral.data.referralCode');
  const { save } = useSave({
    keys: ['referral'],
    send: actions.createReferral,
    closes: 'never',
    savedMessage: 'savedReferralCode',
  });
  useTopBar({
    right: code && !inviterCode ? [{ text: 'saveNavButton' }] : [],
    onPressAction: save,
  });
  // The form for a new team shares the field, and would send what was left in it.
  useOnClosed(actions.clearReferral);
  return (
    <Form>
      <Section note={inviterCode ? 'receiveReferralCodeCantEdit' : undefined}>
        <TextField
          value={inviterCode || code}
          onChange={setCode}
          editable={!inviterCode}
          placeholder="referralCodeInputPlaceholder"
          autoCapitalize="none"
          autoCorrect={false}
        />
      </Section>
      <Button
        text="teamReferralProgramSpecButton"
        type="flat"
        onPress={() => navigator.push('teamReferralProgramSpec')}
      />
    </Form>
  );
};
ReceiveReferralCode.prepare = ({ actions }) => actions.clearReferral();
