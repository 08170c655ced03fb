/*
 * Shows a stored choice as a row with a menu to edit or delete it. Its type decides what the row
 * says and which modal edits it. Deleting goes straight to the action once confirmed, without the
 * form's save.
 */
import dayjs from 'dayjs';
import type { PostChoice } from '@/api/records';
import { CardTitleContext } from '@/components/cards/cardTitle';
import { confirm } from '@/components/dialogs/dialogs';
import { MoreMenu } from '@/components/menus/MoreMenu';
import { ItemRow } from '@/components/rows/ItemRow';
import { useIsNarrow } from '@/components/rows/Row';
import { t } from '@/i18n/t';
import type { ScreenContext } from '@/navigation/screen';
import { choiceTime } from '../choices';

/** A stored choice in the poll editor, with its menu. */
export function StoredChoice({
  postId,
  choice,
  actions,
  navigator,
}: { postId: number; choice: PostChoice } & ScreenContext) {
  const isNarrow = useIsNarrow(300);
  // `title` names a text choice, `date` a dated one.
  const { id, title, choiceType, date } = choice;
  const isDay = choiceType.String === 'schedule';
  // For 2 June 2030 this gives `2030/06/02 (Su)` in dayjs's default locale.
  const name = isDay ? dayjs(date).format('YYYY/MM/DD (dd)') : title.String;
  // Undefined for a text choice, which then has neither a subtitle nor a detail. In a narrow row
  // the time goes below the day instead of beside it.
  const time = isDay ? choiceTime(choice) : undefined;
  const edit = () => navigator.showModal(isDay ? 'selectScheduleToEdit' : 'editChoice', { postId, choiceId: id.Int64 });
  const remove = () =>
    confirm(t('deleteChoiceConfirmation'), () => actions.deleteChoice(postId, choice), { danger: true });
  return (
    <ItemRow title={name} {...(isNarrow ? { subtitle: time } : { detail: time })}>
      <CardTitleContext value={name}>
        <MoreMenu
          items={[
            { label: 'edit', icon: 'edit', action: edit },
            { label: 'delete', icon: 'delete', danger: true, action: remove },
          ]}
        />
      </CardTitleContext>
    </ItemRow>
  );
}
