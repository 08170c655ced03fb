/*
 * Lets the user write a reply to a ticket, attach pictures and send both. Text and files live in
 * the ticket's draft, not in this component: typing, attaching and removing go through
 * `useTicketDraft`, and the new draft comes back with the next render. Sending goes through
 * `useSave`, which is tied to the same draft by its key.
 */
import { ActivityIndicator, Keyboard, Pressable, View } from 'react-native';
import { IconButton } from '@/components/buttons/IconButton';
import { CommentInput } from '@/components/comments/CommentInput';
import { Icon } from '@/components/icons/Icon';
import { ScrollView } from '@/components/layout/ScrollView';
import { FastImage } from '@/components/media/FastImage';
import { t } from '@/i18n/t';
import { useSave } from '@/navigation/useSave';
import { useAppStore } from '@/store/kit/hooks';
import { styles, useTheme } from '@/theme/theme';
import { useTicketDraft } from './useTicketDraft';

/** The input under a ticket's conversation. Its text and pictures stay until the help desk has them. */
export function Reply({ ticketId }: { ticketId: number }) {
  const s = useStyles();
  const { mainColor } = useTheme();
  const { actions } = useAppStore();
  // The draft is filed under the ticket's id, so each conversation keeps its own. New tickets use
  // ids that start with "new", which can't clash with these.
  const { draft, isBusy, change, attach, remove } = useTicketDraft(String(ticketId));
  const { content = '', attachFiles: files } = draft;
  // The key has to name the same path as the draft above, with the same ticket id. Saving leaves
  // the conversation open and only puts the keyboard away.
  const { save } = useSave({
    keys: [`zendeskTicket.ticketParam.${ticketId}.content`],
    closes: 'never',
    // Sends the text and files of the latest render, the ones the user sees.
    send: () => actions.replyZendeskTicket({ id: ticketId, content, attachFiles: files }),
    onSaved: Keyboard.dismiss,
  });
  // While the draft is busy, a spinner of the same size as a thumbnail replaces the attach button
  // and the input is disabled. The picture strip lets handled taps through, so a picture can be
  // removed while the keyboard is open without a first tap just to close it.
  return (
    <View style={s.bar}>
      <CommentInput
        text={content}
        placeholder="replyTicket"
        disabled={isBusy}
        left={
          isBusy ? (
            <ActivityIndicator color={mainColor} style={s.square} />
          ) : (
            <IconButton icon="attach-file" name={t('attachFile')} onPress={attach} />
          )
        }
        onChange={(text) => change({ content: text })}
        onSend={save}
      />
      {!!files?.length && (
        <ScrollView horizontal keyboardShouldPersistTaps="handled" contentContainerStyle={s.files}>
          {files.map((file) => (
            <Pressable
              key={file.token}
              role="button"
              aria-label={`${t('label.remove')}: ${file.fileName}`}
              onPress={() => remove(file)}
            >
              <FastImage uri={file.localPath} style={s.square} />
              <View style={s.badge}>
                <Icon name="close" size={12} color="#000000" allowFontScaling={false} />
              </View>
            </Pressable>
          ))}
        </ScrollView>
      )}
    </View>
  );
}

/**
 * The badge sticks out of its thumbnail by 4 points at the top and right. The strip's top padding
 * of 4 leaves room for it, as a scroll view would otherwise cut it off.
 */
const useStyles = styles((colors) => ({
  bar: { backgroundColor: colors.content },
  files: { gap: 12, paddingHorizontal: 16, paddingTop: 4, paddingBottom: 12 },
  square: { width: 44, height: 44, borderRadius: 4 },
  badge: {
    position: 'absolute',
    top: -4,
    right: -4,
    width: 15,
    height: 15,
    borderRadius: 8,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#ffffff',
  },
}));
