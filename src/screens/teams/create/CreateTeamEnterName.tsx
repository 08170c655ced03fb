import { Keyboard, TextInput } from 'react-native';
import { Form } from '@/components/Form';
import { inBrowser } from '@/components/fields/inBrowser';
import { PageHead } from '@/components/PageHead';
import { t } from '@/i18n/t';
import type { Screen } from '@/screens/kit/screen';
import { useTopBar } from '@/screens/kit/topBar';
import { useField } from '@/store/kit/use';
import { styles, useTheme } from '@/theme/theme';
import { useHeldTeam } from './useHeldTeam';

export const CreateTeamEnterName: Screen = (props) => {
  const { actions, navigator } = props;
  const s = useStyles();
  const { hintText, mainColor } = useTheme();
  const isHeld = useHeldTeam(props);
  const [name, write] = useField<string>('team.data.name');
  const advance = () => {
    Keyboard.dismiss();
    void actions.fetchSportsIfNeeded();
    return navigator.push('createTeamSelectType');
  };
  useTopBar({ right: name || isHeld ? [{ text: 'nextNavButton' }] : [], onPressAction: advance });
  return (
    <>
      <PageHead title="enterTeamName" step={[1, 5]} />
      <Form>
        <TextInput
          autoFocus
          multiline
          blurOnSubmit
          submitBehavior="blurAndSubmit"
          returnKeyType="go"
          editable={!isHeld}
          value={name}
          onChangeText={write}
          onSubmitEditing={advance}
          placeholder={t('name')}
          accessibilityLabel={t('name')}
          placeholderTextColor={hintText}
          selectionColor={mainColor}
          style={[s.name, inBrowser]}
        />
      </Form>
    </>
  );
};

const useStyles = styles((colors) => ({
  name: {
    minHeight: 80,
    paddingHorizontal: 16,
    paddingVertical: 20,
    fontSize: 25,
    color: colors.primaryText,
    backgroundColor: colors.content,
  },
}));
