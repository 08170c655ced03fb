/*
 * Builds the menu of one chat room from its state at the moment of the call, with the manager's
 * items first, then those shown to everybody. Most items open a modal for the room's id, while
 * leaving goes through a confirmation and then `leave`.
 */
import { confirm } from '@/components/dialogs/dialogs';
import type { MenuItem } from '@/components/menus/menu';
import { t } from '@/i18n/t';
import { appName } from '@/platform/device';
import { isRoomManager } from '@/store/chat/selectors';
import type { RoomProps } from './roomScreen';

export function chatMenuItems({ actions, navigator, getState, room }: RoomProps, closeRoom: () => void): MenuItem[] {
  const params = { roomId: room._id };
  // The room is closed before the request to leave starts, so its screen isn't left open on a room
  // that the user is no longer in. Nobody waits for the result.
  const leave = () => {
    closeRoom();
    void actions.leaveChatRoom(room);
  };
  const report = () =>
    navigator.showModal('inquiryFormModalSheet', {
      inquiryType: 'report',
      subject: t('report'),
      ticketKey: 'chat',
      ticketValue: room._id,
      category: 'chat',
      placeholder: t('reportPlaceholder', { title: t('chatRooms'), appName }),
      submitConfirmation: t('sendReportConfirmation'),
    });
  const managerItems: MenuItem[] = [
    { label: 'editChatRoom', icon: 'edit', action: () => navigator.showModal('editChatRoom', params) },
    { label: 'selectChatMembers', icon: 'person-add', action: () => navigator.showModal('selectChatMembers', params) },
  ];
  // The role is read once, so a list that was built earlier doesn't follow a later change of it.
  return [
    ...(isRoomManager(getState()) ? managerItems : []),
    { label: 'chatMembers', icon: 'group', action: () => navigator.showModal('chatMembers', params) },
    {
      label: 'leaveChat',
      icon: 'exit-to-app',
      danger: true,
      action: () => confirm(t('leaveChatConfirmation'), leave, { danger: true }),
    },
    { label: 'report', icon: 'report', action: report },
  ];
}
