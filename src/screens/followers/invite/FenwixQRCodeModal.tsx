/*
 * Shows the QR card in a bottom modal and turns that same on-screen drawing into a picture to
 * share or save. The view takes the invitation from the store and requests the team's address when
 * it mounts. A spinner takes the card's place until there is an address, a finished load or an
 * error. Both buttons capture through one ref, so they stay disabled while the spinner is what a
 * capture would show.
 */
import { type ComponentRef, useEffect, useRef } from 'react';
import { View } from 'react-native';
import { Button } from '@/components/buttons/Button';
import { BottomModal } from '@/components/dialogs/BottomModal';
import { LoadFailedNotice } from '@/components/feedback/LoadFailedNotice';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { showSnackbar } from '@/components/feedback/snackbar';
import { t } from '@/i18n/t';
import type { Screen, ScreenContext } from '@/navigation/screen';
import { captureDrawing } from '@/platform/captureDrawing';
import { savePhoto } from '@/platform/files';
import { useBusy } from '@/screens/shared/followers/useBusy';
import { shareAndReport } from '@/screens/shared/sharing/share';
import { useStore } from '@/store/kit/hooks';
import { styles } from '@/theme/theme';
import { CARD_SIZE, FenwixQRCard } from './FenwixQRCard';
import { selectInvitation } from './inviteChannels';

export const FenwixQRCodeModal: Screen = ({ actions, navigator }) => (
  <BottomModal name={t('inviteFollowerPage.shareQrcode.title')} onClosed={navigator.dismissOverlay}>
    <FenwixQRCodeView actions={actions} />
  </BottomModal>
);

/** The QR card, to be shared or saved as a picture. */
function FenwixQRCodeView({ actions }: Pick<ScreenContext, 'actions'>) {
  const s = useStyles();
  const { teamName, url } = useStore(selectInvitation);
  const { data, loaded, error } = useStore(({ fenwix }) => fenwix);
  useEffect(() => void actions.fetchFenwixTeamUrl(), [actions]);
  // An error also ends the waiting: the card is then drawn with the address that selectInvitation
  // gives, and can be shared, while the notice above it offers a retry.
  const isWaiting = !data.teamUrl && !loaded && !error;
  // Points at the view to capture. That view is marked collapsable={false}, because Android may
  // otherwise flatten it away and leave nothing to capture.
  const card = useRef<ComponentRef<typeof View>>(null);
  const [isSaving, run] = useBusy();

  async function shareCard() {
    await shareAndReport({
      subject: t('inviteOptionsQrShare.subject', { teamName }),
      text: t('inviteOptionsQrShare.message', { teamName, teamUrl: url }),
      picture: await captureDrawing(card),
    });
  }
  // A missing picture skips the save, and a rejected save becomes false, so both end in the
  // failure message instead of an unhandled rejection.
  async function saveCard() {
    const picture = await captureDrawing(card);
    const isSaved =
      picture &&
      (await savePhoto(picture).then(
        () => true,
        () => false,
      ));
    showSnackbar(isSaved ? 'downloadSuccess' : 'downloadFail');
  }
  return (
    <>
      {!!error && !data.teamUrl && <LoadFailedNotice error={error} onRetry={actions.fetchFenwixTeamUrl} />}
      <View ref={card} collapsable={false} style={s.card}>
        {isWaiting ? (
          <LoadingSpinner />
        ) : (
          <View accessible role="img" aria-label={`${teamName}: ${url}`}>
            <FenwixQRCard teamName={teamName} url={url} />
          </View>
        )}
      </View>
      <View style={s.buttons}>
        <Button type="flat" icon="share" text="share" disabled={isWaiting} onPress={shareCard} />
        <Button
          type="flat"
          icon="file-download"
          text="download"
          disabled={isWaiting}
          busy={isSaving}
          onPress={() => run(saveCard)}
        />
      </View>
    </>
  );
}

const useStyles = styles(() => ({
  card: { alignSelf: 'center', width: CARD_SIZE, height: CARD_SIZE, marginVertical: 8 },
  buttons: { flexDirection: 'row', justifyContent: 'center', gap: 24 },
}));
