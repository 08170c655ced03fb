/*
 * Asks for the new team's name as the first of five steps. The name is kept in the store's team
 * form, so the later steps and the final creation work on the same data. The top bar button and
 * the Enter key both go through advance, which tidies the name and opens the choice of type.
 */
import { Keyboard, TextInput } from 'react-native';
import { webInputStyle } from '@/components/fields/webInputStyle';
import { Form } from '@/components/layout/Form';
import { PageHeader } from '@/components/layout/PageHeader';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { useTopBar } from '@/navigation/useTopBar';
import { useField } from '@/store/kit/hooks';
import { styles, useTheme } from '@/theme/theme';
import { emptyTeamForm } from '../emptyTeamForm';
import { useCreatedTeam } from './useCreatedTeam';

export const CreateTeamEnterName: Screen = (props) => {
  const { navigator } = props;
  const s = useStyles();
  const { hintText, mainColor } = useTheme();
  // While this is true the name can't be edited, but the button to the next step stays.
  const isHeld = useCreatedTeam();
  const [name, write] = useField<string>('team.data.name');
  // Spaces alone don't make a name.
  const hasName = !!name?.trim();
  const advance = () => {
    if (!hasName) return; // the Enter key isn't disabled
    Keyboard.dismiss();
    // Stores the name without outer spaces: ' Comets ' becomes 'Comets'. Trimming during typing
    // would swallow the space between two words.
    write(name.trim());
    return navigator.push('createTeamSelectType');
  };
  useTopBar({ right: hasName || isHeld ? [{ text: 'nextNavButton' }] : [], onPressAction: advance });
  return (
    <>
      <PageHeader title="enterTeamName" step={[1, 5]} />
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
          style={[s.name, webInputStyle]}
        />
      </Form>
    </>
  );
};
// Empties the form for this first step; the details step sets no such preparation, as it would
// wipe the name entered here.
CreateTeamEnterName.prepare = emptyTeamForm;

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
