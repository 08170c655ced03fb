// The channels that send the address of the team's page.
import { Platform } from 'react-native';
import { showSnackbar } from '@/components/feedback/snackbar';
import { appConfig } from '@/config/appConfig';
import { t } from '@/i18n/t';
import { trackAttribution } from '@/platform/attribution';
import { logEvent } from '@/platform/logEvent';
import { shareByLine } from '@/platform/shareByLine';
import { shareByMessenger } from '@/platform/shareByMessenger';
import { onPressShareGiftRequest } from '@/screens/shared/sharing/share';
import type { RootState } from '@/store/kit/types';

/**
 * selectInvitation fills both fields, with an empty string for a missing team name, so the
 * handlers below put them into texts without a null check.
 */
export interface Invitation {
  teamName: string;
  url: string;
}

/** Without an address of the team's page, it leads to the page that introduces Fenwix. */
export const selectInvitation = ({ currentTeam, fenwix }: RootState): Invitation => ({
  teamName: currentTeam.name ?? '',
  url: fenwix.data.teamUrl ?? appConfig.FenwixIntroURL,
});

/**
 * Both callers get here only after their channel has reported success, so an attempt that ends in
 * a snackbar is not counted as an invitation.
 */
function trackFollowerInvitation(method: 'LINE' | 'Facebook') {
  logEvent('invite/follower', { method });
  trackAttribution('INVITE');
}

export async function onPressInviteByLINE(invitation: Invitation) {
  if (await shareByLine(t('inviteOptionsShare.message', invitation))) trackFollowerInvitation('LINE');
  else showSnackbar('LINENotFound');
}

/**
 * Messenger gets the bare address, while LINE gets a whole message with the team's name in it. A
 * false result shows the snackbar on either platform, but a success is tracked on iOS alone.
 */
export async function onPressInviteByMessenger({ url }: Invitation) {
  if (!(await shareByMessenger(url))) showSnackbar('FacebookMessengerNotFound');
  else if (Platform.OS === 'ios') trackFollowerInvitation('Facebook');
}

/**
 * The texts expect the address under the name teamUrl, hence the renaming.
 */
export const onPressGiftRequest = ({ teamName, url }: Invitation, screen: string) =>
  onPressShareGiftRequest(
    t('gift.giftRequest.shareTitle', { teamName }),
    t('gift.giftRequest.shareContent', { teamName, teamUrl: url }),
    { screen, component: 'Button' },
  );
