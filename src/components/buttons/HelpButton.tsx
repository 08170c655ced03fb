/*
 * Wraps `IconButton` with a help icon and a spoken name made of the help label and the heading
 * beside it.
 */
import { t } from '@/i18n/t';
import { type DisplayText, resolveText } from '../text/displayText';
import { IconButton } from './IconButton';

interface HelpButtonProps {
  /** The heading beside it. */
  of: DisplayText;
  onPress: () => void;
}

export const HelpButton = ({ of, onPress }: HelpButtonProps) => (
  <IconButton icon="help-outline" size={20} name={`${t('label.help')}: ${resolveText(of)}`} onPress={onPress} />
);
