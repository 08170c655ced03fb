// The widgets that prompt a new team.
import { Text, View } from 'react-native';
import { Button } from '@/components/buttons/Button';
import { Link } from '@/components/text/Link';
import { appConfig } from '@/config/appConfig';
import { locale, type TextKey, t } from '@/i18n/t';
import { LinkedMember } from '@/img/scenes/members';
import type { ScreenContext } from '@/navigation/screen';
import { styles } from '@/theme/theme';
import { addEventFromFeed } from '../addEventFromFeed';
import { ReminderBanner } from './ReminderBanner';
import { Widget } from './Widget';

/** Suggests creating a first event or post. */
export function CreateContentReminderWidget(context: ScreenContext) {
  // `Widget` gets no `onPress` here, so it draws a plain view and the taps belong to the buttons
  // and help links inside. The event button goes through `addEventFromFeed` with this widget's
  // name as the source, while the post button opens its modal directly.
  const s = useStyles();
  return (
    <Widget>
      <PromptText title="createContentReminderWidget.title" text="createContentReminderWidget.description" />
      <View style={s.buttons}>
        <Button
          text="createContentReminderWidget.createEventButton"
          onPress={() => addEventFromFeed(context, 'CreateContentReminderWidget')}
        />
        <Button
          type="secondary"
          text="createContentReminderWidget.createPostButton"
          onPress={() => context.navigator.showBottomModal('PostModal')}
        />
      </View>
      <Help video="checkVideoCreateEvent" at={appConfig.createEventVideoURL} faqPath="hc/ja" />
    </Widget>
  );
}

/** Suggests inviting members, for a team of one. */
export function InviteMemberWidget({ navigator }: ScreenContext) {
  // The button pushes the same route as `InviteMemberSmallWidget`, so both forms lead to one
  // place. Unlike the small form, this one has no close button and needs only the navigator.
  const s = useStyles();
  return (
    <Widget>
      <View style={s.picture}>
        <LinkedMember />
      </View>
      <PromptText title="inviteMemberWidget.title" text="inviteMemberWidget.text" />
      <View style={s.buttons}>
        <Button
          text="inviteMemberWidget.inviteButton"
          onPress={() => navigator.push('selectAddingTeamMembersMethods')}
        />
      </View>
      <Help
        video="inviteMemberWidget.inviteMemberVideo"
        at={appConfig.inviteMembersVideoURL}
        faqPath="hc/ja/articles/15630802404121"
      />
    </Widget>
  );
}

/** The small form of that suggestion, shown among the other widgets. */
export const InviteMemberSmallWidget = ({ actions, navigator }: ScreenContext) => (
  <View style={{ marginHorizontal: 16 }}>
    <ReminderBanner
      isCard
      icon="person-add"
      title="inviteMemberSmallWidget.title"
      text="inviteMemberSmallWidget.text"
      button="inviteMemberWidget.inviteButton"
      tips="posts/team_member_invitation/"
      onPress={() => navigator.push('selectAddingTeamMembersMethods')}
      onClose={actions.setShowInviteMembetReminderWidget}
    />
  </View>
);

/**
 * Takes translation keys rather than finished text, and translates them here. The title has the
 * heading role, so screen readers can announce it as one.
 */
function PromptText({ title, text }: { title: TextKey; text: TextKey }) {
  const s = useStyles();
  return (
    <View style={s.words}>
      <Text role="heading" style={s.title}>
        {t(title)}
      </Text>
      <Text style={s.text}>{t(text)}</Text>
    </View>
  );
}

/** The help pages exist only in Japanese. */
function Help({ video, at, faqPath }: { video: TextKey; at: string; faqPath: string }) {
  // The hook runs before the language test, so the hook order doesn't depend on the language. The
  // two links are built differently: `at` is used as a complete address, while `faqPath` is
  // appended to the base address as it stands. No slash is put between them, so with a path such
  // as "hc/ja" the base has to end in one.
  const s = useStyles();
  if (locale.language !== 'ja') return null;
  return (
    <View style={s.help}>
      <Link text={video} url={at} />
      <Link text="faq" url={appConfig.zendeskURL + faqPath} />
    </View>
  );
}

/**
 * The picture is 240 wide where there is room and shrinks with the card where there isn't, because
 * `maxWidth` holds it to its parent's width.
 */
const useStyles = styles((colors) => ({
  words: { gap: 8 },
  title: { fontSize: 18, lineHeight: 24, fontWeight: '600', color: colors.primaryText },
  text: { fontSize: 14, lineHeight: 20, color: colors.secondaryText },
  buttons: { gap: 16, paddingTop: 8 },
  picture: { alignSelf: 'center', width: 240, maxWidth: '100%' },
  help: { alignItems: 'center', gap: 16, paddingTop: 8 },
}));
