/*
 * Draws the card from the store's teamCard and decides what a tap does. An administrator with a
 * card sees its barcode; otherwise a notice appears once loading has ended, and a spinner before
 * that. A tap either calls onIssue, which leaves the terms and the request to the parent, or
 * toggles the brightness state kept here.
 */
import { useState } from 'react';
import { ActivityIndicator, Pressable, Text, View } from 'react-native';
import { Barcode } from '@/components/codes/Barcode';
import { t } from '@/i18n/t';
import { useOnBlur } from '@/navigation/focus';
import { useStore } from '@/store/kit/hooks';
import { isAdministrator } from '@/store/shared/selectors';
import { styles } from '@/theme/theme';
import { useFullBrightness } from '../useFullBrightness';

/** The card itself. An administrator's tap makes the screen bright for the till, or begins to issue the card. */
export function CardFace({ onIssue }: { onIssue: () => void }) {
  const s = useStyles();
  const { data: card, loaded, error } = useStore(({ teamCard }) => teamCard);
  const isAdmin = useStore(isAdministrator);
  const teamName = useStore(({ currentTeam }) => currentTeam.name);
  const [isBright, setBright] = useState(false);
  // A member gets no barcode even if the store holds one; undefined also disables the press.
  const barcode = isAdmin ? card?.barcode : undefined;
  // Requiring loaded tells “has no card” from “not known yet”.
  const canIssue = isAdmin && loaded && !card;
  // The barcode is checked too, so brightness ends if a reload removes the card while isBright is
  // true.
  useFullBrightness(isBright && barcode !== undefined);
  // Resets the state itself, so the card is dim on return and the next tap brightens it.
  useOnBlur(() => setBright(false));

  // The error comes first: after a failed fetch, 'teamCard.notExist' would claim something
  // unknown.
  const notice = error ? 'teamCard.cardError' : isAdmin ? 'teamCard.notExist' : 'teamCard.permission';
  return (
    <Pressable
      role="button"
      disabled={barcode === undefined && !canIssue}
      style={s.card}
      onPress={canIssue ? onIssue : () => setBright(!isBright)}
    >
      <Text style={s.header}>TEAM CARD</Text>
      <View style={s.codeArea}>
        {barcode !== undefined ? (
          <Barcode value={barcode} text={barcode} width={2.5} height={65} />
        ) : loaded || error ? (
          <Text style={s.notice}>{t(notice)}</Text>
        ) : (
          <ActivityIndicator aria-label={t('label.loading')} color={INK} />
        )}
      </View>
      <Text style={s.name}>{canIssue ? t('teamCard.createNew') : teamName}</Text>
    </Pressable>
  );
}

/** The card is white in every theme. */
const INK = 'rgba(0, 0, 0, 0.87)';
const useStyles = styles((colors) => ({
  card: { margin: 16, borderRadius: 12, overflow: 'hidden', backgroundColor: colors.teamCard.cardBackgroundColor },
  header: {
    paddingVertical: 10,
    fontSize: 18,
    fontWeight: '800',
    letterSpacing: 2,
    textAlign: 'center',
    color: colors.buttonText,
    backgroundColor: colors.mainColor,
  },
  codeArea: { minHeight: 120, justifyContent: 'center', paddingTop: 8 },
  notice: { paddingHorizontal: 16, fontSize: 15, lineHeight: 21, textAlign: 'center', color: INK },
  name: { padding: 16, paddingTop: 4, fontSize: 16, fontWeight: '600', textAlign: 'center', color: INK },
}));
