/*
 * Draws one row of a conversation: an optional day heading, then either a centred system text or a
 * bubble. `Bubble` tells own messages from others by `status` and from that chooses side, colours,
 * avatar and name. Long presses and resending go back to the screen through callbacks, with the
 * row or the unsent message as argument.
 */
import dayjs from 'dayjs';
import localizedFormat from 'dayjs/plugin/localizedFormat';
import { memo } from 'react';
import { Pressable, Text, View } from 'react-native';
import { Avatar } from '@/components/icons/Avatar';
import { Icon } from '@/components/icons/Icon';
import { LinkedText } from '@/components/text/LinkedText';
import { t } from '@/i18n/t';
import type { UnsentMessage } from '@/store/chat/chatOutbox';
import { readableTextColor } from '@/theme/contrast';
import { styles, useTheme } from '@/theme/theme';
import { formatTimeOfDay } from '@/utils/dates';
import { thumbnail } from '@/utils/images';
import { CustomView } from './CustomView';
import type { MessageRowData } from './toMessageRows';

// The `LL` format of the day heading comes from this plugin, which must be added before a row is
// drawn.
dayjs.extend(localizedFormat);

/**
 * Shared by the avatar, the column that holds it and the left padding of own messages, so these
 * stay equal.
 */
const AVATAR_SIZE = 36;
/**
 * There is no icon for `failed`: such a message shows a text to tap for resending instead, so the
 * bubble checks for it before looking here.
 */
const statusIcons = { sending: 'schedule', sent: 'done', received: 'done-all' } as const;

interface MessageRowProps extends MessageRowData {
  /**
   * Gets the row as an argument, so one function can serve the whole list. A new closure for each
   * row would defeat the `memo` below.
   */
  onLongPress: (row: MessageRowData) => void;
  onResend: (message: UnsentMessage) => void;
}

/**
 * Rows whose props are unchanged by shallow comparison are skipped when the conversation renders
 * again.
 */
export const MessageRow = memo(function MessageRow(props: MessageRowProps) {
  const { message, startsDay } = props;
  const s = useStyles();
  return (
    <View>
      {startsDay && <Text style={[s.system, s.day]}>{dayjs(message.createdAt).format('LL')}</Text>}
      {message.system ? <Text style={s.system}>{message.text}</Text> : <Bubble {...props} />}
    </View>
  );
});

/**
 * `row` collects what is left after the two callbacks, which is the data that `onLongPress`
 * expects.
 */
function Bubble({ onLongPress, onResend, ...row }: MessageRowProps) {
  const { message, status, unsent, startsGroup } = row;
  const { text, user, createdAt } = message;
  const s = useStyles();
  const colors = useTheme();
  // A failed message has a status too, so it still counts as the user's own.
  const isOwn = !!status;
  // On the user's bubble the text colour is worked out from white and the bubble's background, so
  // a theme can change that background without a second setting.
  const color = isOwn ? readableTextColor('#ffffff', colors.chatBubble) : colors.primaryText;
  const showActions = () => onLongPress(row);
  // For others, the avatar's column is there even when the avatar isn't, so the later bubbles of a
  // group line up with the first. A bubble without text isn't an accessible element itself, which
  // lets a screen reader reach the map or file buttons inside it.
  return (
    <View style={[s.row, startsGroup && s.groupStart]}>
      {!isOwn && (
        <View style={s.avatar}>
          {startsGroup && <Avatar size={AVATAR_SIZE} picture={user?.avatar ? thumbnail(user.avatar) : undefined} />}
        </View>
      )}
      <View style={[s.column, isOwn && s.ownColumn]}>
        {!isOwn && startsGroup && !!user?.name && <Text style={s.note}>{user.name}</Text>}
        <View style={[s.line, isOwn && s.ownLine]}>
          <Pressable accessible={!!text} style={[s.bubble, isOwn && s.ownBubble]} onLongPress={showActions}>
            {!!text && (
              <LinkedText style={[s.text, { color }]} linkColor={isOwn ? color : undefined}>
                {text}
              </LinkedText>
            )}
            <CustomView message={message} color={color} isLocal={!!unsent} onLongPress={showActions} />
          </Pressable>
          <View style={isOwn && s.ownMeta}>
            {status && status !== 'failed' && (
              <View accessible role="img" aria-label={t(`label.${status}`)}>
                <Icon name={statusIcons[status]} size={14} color={colors.hintText} />
              </View>
            )}
            <Text style={s.note}>{formatTimeOfDay(createdAt)}</Text>
          </View>
        </View>
        {unsent?.hasFailed && (
          <Pressable role="button" style={s.retry} onPress={() => onResend(unsent)}>
            <Text style={s.failure}>{t('label.notSent')}</Text>
          </Pressable>
        )}
      </View>
    </View>
  );
}

/**
 * `row-reverse` puts the time to the left of an own bubble without a second layout. `flexShrink`
 * makes long text wrap and leave room for the time, and the hidden overflow cuts maps and pictures
 * to the round corners.
 */
const useStyles = styles((colors) => ({
  system: {
    paddingHorizontal: 24,
    paddingVertical: 6,
    fontSize: 12,
    lineHeight: 17,
    textAlign: 'center',
    color: colors.secondaryText,
  },
  day: { paddingTop: 14, fontWeight: '600' },
  row: { flexDirection: 'row', gap: 8, paddingHorizontal: 12, paddingVertical: 2 },
  groupStart: { paddingTop: 8 },
  avatar: { width: AVATAR_SIZE },
  column: { flex: 1, gap: 2 },
  ownColumn: { paddingLeft: AVATAR_SIZE },
  line: { flexDirection: 'row', alignItems: 'flex-end', gap: 6 },
  ownLine: { flexDirection: 'row-reverse' },
  bubble: { flexShrink: 1, borderRadius: 16, overflow: 'hidden', backgroundColor: colors.content },
  ownBubble: { backgroundColor: colors.chatBubble },
  text: { paddingHorizontal: 12, paddingVertical: 8 },
  ownMeta: { alignItems: 'flex-end' },
  note: { fontSize: 12, lineHeight: 16, color: colors.hintText },
  retry: { minHeight: 44, alignSelf: 'flex-end', justifyContent: 'center' },
  failure: { fontSize: 13, color: colors.errorText },
}));
