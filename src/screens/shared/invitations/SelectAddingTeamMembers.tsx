/*
 * Offers four ways of inviting people, each behind a preview, and registration without an
 * invitation. Tapping a tile or row stores the chosen method and opens the one dialog that they
 * share, whose texts come from that method's entry in `inviteMethods`. Confirming doesn't invite
 * at once: it records the answer and closes the dialog, and the method runs when the dialog
 * reports that it has closed. Registration bypasses the preview, but leads to introduction slides
 * until a stored key says that they were shown.
 */
import { type ReactNode, useRef, useState } from 'react';
import { Pressable, Text, View } from 'react-native';
import { storage } from '@/api/storage';
import { Button } from '@/components/buttons/Button';
import { ModalBox } from '@/components/dialogs/ModalBox';
import { Icon } from '@/components/icons/Icon';
import { Section } from '@/components/layout/Form';
import { Label, Row } from '@/components/rows/Row';
import { locale, t } from '@/i18n/t';
import type { ScreenProps } from '@/navigation/screen';
import { ActionType, addUserActivity } from '@/platform/analytics';
import { useStore } from '@/store/kit/hooks';
import { styles, useTheme } from '@/theme/theme';
import { type InviteMethodName, inviteMethods } from './inviteMethods';

/** The methods of inviting or adding people to the current team. */
export function SelectAddingTeamMembers(props: ScreenProps) {
  const { actions, getState, navigator, route } = props;
  const s = useStyles();
  const [chosen, setChosen] = useState<InviteMethodName>('link');
  const [isPreviewOpen, setPreviewOpen] = useState(false);
  // The answer is a ref because nothing on screen depends on it: the closing callback reads the
  // current value, and writing it causes no render.
  const isConfirmed = useRef(false);
  // The defaults apply to undefined fields, so a team that isn't loaded gives id 0 and an empty
  // name instead of undefined in the messages.
  const team = useStore(({ currentTeam: { id = 0, name = '' } }) => ({ id, name }));
  // Looked up on each render, so title, description, message and action belong to the same method.
  // Closing doesn't reset `chosen`, so the texts stay put while the dialog goes away, and the
  // closing callback still finds the right method.
  const method = inviteMethods[chosen];

  // `void` drops the result, so no action waits for the log.
  const logTap = (result: string) =>
    void addUserActivity(route.name, 'selectAddingTeamMembers', 'InviteTeamMembers', ActionType.Tap, result);
  // The answer is reset at each opening, so that an earlier confirmation can't count for this
  // preview.
  const showPreview = (name: InviteMethodName) => {
    isConfirmed.current = false;
    setChosen(name);
    setPreviewOpen(true);
  };
  // The cancel button, the submit button and the dialog's own closing all come through here. The
  // answer is written before the state changes, so it is in place when `onClosed` runs.
  const closePreview = (confirmed: boolean) => {
    isConfirmed.current = confirmed;
    setPreviewOpen(false);
  };
  // Email, for example: submit calls `closePreview(true)`, the dialog closes, then `AddByEmail` is
  // logged and the `addTeamMembers` screen is pushed. After a cancel the function stops at the
  // flag. Waiting for the close keeps the next screen or app from opening while the dialog is
  // still up.
  const inviteIfConfirmed = () => {
    if (!isConfirmed.current) return;
    logTap(method.result);
    void method.invite({ actions, getState, navigator }, team);
  };
  const register = async () => {
    // Any truthy stored value counts as seen. The key's constant is declared further down, which
    // works because this runs on a tap, after the whole module was evaluated.
    if (await storage.get(INTRODUCTION_KEY)) {
      logTap('RegisterWithoutInvitation');
      return navigator.showModal('addTeamMember');
    }
    // The key is saved only after this promise resolves; if it rejects, the slides come again at
    // the next tap. This first pass neither logs the tap nor opens `addTeamMember` itself.
    await navigator.showModal('createTeamMemberIntroductionSlide');
    return storage.save(INTRODUCTION_KEY, 1);
  };

  // This text and the next carry keys because they are rendered as an array, in an order that
  // depends on the language.
  const brand = (
    <Text key="line" style={s.caption}>
      LINE
    </Text>
  );
  const by = (
    <Text key="by" style={s.caption}>
      {t('inviteBy')}
    </Text>
  );
  return (
    <>
      <View style={s.tiles}>
        <Tile mark={<MethodIcon method="line" size={80} />} onPress={() => showPreview('line')}>
          {locale.language === 'ja' ? [brand, by] : [by, brand]}
        </Tile>
        <Tile mark={<MethodIcon method="email" size={80} />} onPress={() => showPreview('email')}>
          <Text style={s.caption}>{t('inviteTeamMembersByEmail')}</Text>
        </Tile>
      </View>
      <Section>
        <Row onPress={() => showPreview('link')}>
          <MethodIcon method="link" />
          <Label text={t('shareInviteTeamMembersLink')} />
        </Row>
        <Row onPress={() => showPreview('addressBook')}>
          <MethodIcon method="addressBook" />
          <Label text={t('addFromAddressBook')} />
        </Row>
      </Section>
      <Button type="flat" text="registerWithoutInvitation" onPress={register} />

      <ModalBox
        isOpen={isPreviewOpen}
        title={t(method.title)}
        onClose={() => closePreview(false)}
        onClosed={inviteIfConfirmed}
        footer={
          <View style={s.buttons}>
            <Button
              fills
              type="secondary"
              text="selectAddingTeamMembersModal.cancel"
              onPress={() => closePreview(false)}
            />
            <Button fills text="selectAddingTeamMembersModal.submit" onPress={() => closePreview(true)} />
          </View>
        }
      >
        <View style={s.about}>
          <MethodIcon method={chosen} />
          <Text style={s.description}>{t(method.description)}</Text>
        </View>
        <Text style={s.message}>{method.message(team)}</Text>
      </ModalBox>
    </>
  );
}

/** Storage key, set once the slides about members without an account were shown. */
const INTRODUCTION_KEY = 'CREATE_TEAM_MEMBER_INTRODUCTION_VIEWED';

/**
 * The children go into a `View`, not a `Text`, so callers pass `Text` elements. Two of them, as in
 * the LINE tile, stand one above the other.
 */
function Tile({ mark, onPress, children }: { mark: ReactNode; onPress: () => void; children: ReactNode }) {
  const s = useStyles();
  return (
    <Pressable accessibilityRole="button" style={({ pressed }) => [s.tile, pressed && s.pressed]} onPress={onPress}>
      {mark}
      <View>{children}</View>
    </Pressable>
  );
}

/** A round icon, or the name of the app that the method opens. */
function MethodIcon({ method, size = 40 }: { method: InviteMethodName; size?: number }) {
  // Everything scales from `size`: 80 gives a radius of 40, a glyph of 40 or letters of 20. Font
  // scaling is off in both cases, so that a large system font can't push the content out of the
  // circle.
  const { mainColor, buttonText } = useTheme();
  const { icon } = inviteMethods[method];
  return (
    <View
      aria-hidden
      style={{
        width: size,
        height: size,
        borderRadius: size / 2,
        alignItems: 'center',
        justifyContent: 'center',
        backgroundColor: icon ? mainColor : 'rgba(6, 199, 85, 1)',
      }}
    >
      {icon ? (
        <Icon name={icon} size={size / 2} color={buttonText} allowFontScaling={false} />
      ) : (
        <Text allowFontScaling={false} style={{ fontSize: size / 4, fontWeight: '900', color: '#ffffff' }}>
          LINE
        </Text>
      )}
    </View>
  );
}

const useStyles = styles((colors) => ({
  tiles: { flexDirection: 'row', paddingHorizontal: 16 },
  tile: { flex: 1, alignItems: 'center', gap: 12, padding: 16, borderRadius: 8 },
  pressed: { backgroundColor: colors.selectedRow },
  caption: { fontSize: 16, lineHeight: 22, textAlign: 'center', color: colors.primaryText },
  about: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  description: { flex: 1, fontSize: 14, lineHeight: 20, color: colors.secondaryText },
  message: {
    padding: 12,
    borderRadius: 8,
    fontSize: 13,
    lineHeight: 19,
    color: colors.primaryText,
    backgroundColor: colors.background,
  },
  buttons: { flexDirection: 'row', gap: 8 },
}));
