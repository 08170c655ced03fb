/*
 * Keeps a form mounted while something covers it, so that its state outlives saving, loading and
 * errors. The reason comes from an observable: whoever owns the form sets it, and this component
 * redraws the cover without the form having to know. While there is a reason, the form is closed
 * to touch, screen readers and, in a browser, the keyboard. The cover is drawn after the form and
 * so lies over it.
 */
import { type ComponentRef, type ReactNode, useEffect, useRef, useState } from 'react';
import { Keyboard, Platform, Text, View } from 'react-native';
import { ErrorView } from '@/components/feedback/ErrorView';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { LateArea } from '@/components/layout/lateContent';
import { appConstants } from '@/config/appConstants';
import { t } from '@/i18n/t';
import type { FormCover } from '@/navigation/useOwnForm';
import { styles } from '@/theme/theme';
import { type createObservable, useObservable } from '@/utils/observable';

interface Props {
  /**
   * `undefined` uncovers the form. The words 'saving', 'looking' and 'loading' show a spinner; any
   * other reason is an object with the `error` to show and the `retry` for its button.
   */
  cover: ReturnType<typeof createObservable<FormCover | undefined>>;
  children: ReactNode;
}

/** Shows a screen, and over it why its form can't be used just now. What was typed stays beneath. */
export function CoverableForm({ cover, children }: Props) {
  const s = useStyles();
  const page = useRef<ComponentRef<typeof View>>(null);
  const reason = useObservable(cover);
  // The effect depends on this boolean and not on the reason, so going from 'saving' to an error
  // doesn't run it again: the form was covered and still is.
  const isCovered = !!reason;
  useEffect(() => {
    // Touches are blocked by `pointerEvents`, but a field that has the focus would go on taking
    // what is typed, so the keyboard is closed too.
    if (isCovered) Keyboard.dismiss();
    // In a browser the keyboard would still reach the fields.
    if (Platform.OS === 'web' && page.current) (page.current as unknown as HTMLElement).inert = isCovered;
  }, [isCovered]);
  // 'saving' and 'looking' dim the form and leave it visible, and only 'saving' adds a text. The
  // other covers have no background of their own here.
  return (
    <>
      <LateArea
        ref={page}
        collapsable={false}
        pointerEvents={isCovered ? 'none' : 'box-none'}
        accessibilityElementsHidden={isCovered}
        importantForAccessibility={isCovered ? 'no-hide-descendants' : 'auto'}
      >
        {children}
      </LateArea>
      {reason === 'saving' || reason === 'looking' ? (
        <View style={[s.cover, s.dimmed]}>
          <View accessible role="status" accessibilityLiveRegion="polite" style={s.box}>
            <LoadingSpinner small />
            {reason === 'saving' && <SavingText />}
          </View>
        </View>
      ) : reason === 'loading' ? (
        <View style={s.cover}>
          <LoadingSpinner />
        </View>
      ) : reason ? (
        <View style={s.cover}>
          <ErrorView error={reason.error} buttonText="retry" handleOnPress={reason.retry} />
        </View>
      ) : null}
    </>
  );
}

/**
 * It is mounted only while the reason is 'saving', so each save starts with the short text and a
 * new timer.
 */
function SavingText() {
  const s = useStyles();
  const [isSlow, setSlow] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setSlow(true), appConstants.SLOW_SAVE);
    // A save that ends before the delay unmounts the text; without this the timer would still fire
    // for it.
    return () => clearTimeout(timer);
  }, []);
  return (
    <View style={s.texts}>
      <Text style={s.text}>{t('label.saving')}</Text>
      {isSlow && <Text style={s.reason}>{t('label.slowSave')}</Text>}
    </View>
  );
}

/**
 * The cover is positioned absolutely on all four sides, so it takes no room and the form beneath
 * keeps its layout and scroll position.
 */
const useStyles = styles((colors) => ({
  cover: { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0 },
  dimmed: { alignItems: 'center', justifyContent: 'center', backgroundColor: 'rgba(0, 0, 0, 0.35)' },
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingVertical: 16,
    paddingHorizontal: 20,
    borderRadius: 8,
    maxWidth: 320,
    backgroundColor: colors.background,
  },
  texts: { flexShrink: 1, gap: 4 },
  reason: { fontSize: 14, lineHeight: 20, color: colors.secondaryText },
  text: { fontSize: 16, lineHeight: 22, color: colors.primaryText },
}));
