/*
 * Shows a bottom sheet for one open file, with buttons for what can be done to it, its details and
 * its reactions. The file is selected from the store by the route's id and handed to the three
 * parts together with `close`. Whatever leads to another screen goes through `close`, which runs
 * it after the sheet has gone. Liking a file and looking at its publish level happen while the
 * sheet stays open.
 */
import dayjs from 'dayjs';
import { Text, View } from 'react-native';
import { ReactionButtons } from '@/components/cards/ReactionButtons';
import { ReactionCounts } from '@/components/cards/ReactionCounts';
import { BottomModal } from '@/components/dialogs/BottomModal';
import { confirm } from '@/components/dialogs/dialogs';
import { StatusChip } from '@/components/feedback/StatusChip';
import { t } from '@/i18n/t';
import type { Screen, ScreenContext } from '@/navigation/screen';
import { PublishStatusChip } from '@/screens/shared/publishing/PublishStatusChip';
import { type OpenAlbumFile, publishLevelOf, selectOpenFile } from '@/store/album/albumFileForm';
import { getFileTags } from '@/store/album/fileCriteria';
import { useStore } from '@/store/kit/hooks';
import { styles, useTheme } from '@/theme/theme';
import { canEditFile, kindOf, toggleLike } from '../viewer/openFile';
import { AlbumFileActions, type FileAction } from './AlbumFileActions';
import { editFile, linkToEvent, openLinkedEvent, searchByTag, shareFile } from './fileActions';

interface SheetProps extends ScreenContext {
  /**
   * The parts are rendered only when a file was found, so they need no check for a missing one.
   */
  file: OpenAlbumFile;
  /** Closes the sheet, and then runs `then`. */
  close: (then: () => unknown) => void;
}

/** The open file's actions, details and reactions. */
export const AlbumFileActionModal: Screen<{ fileId: string }> = ({ route, ...context }) => {
  // The file is read from the store and not passed in the route, so a change such as a new like
  // count redraws the open sheet. If there is no such file the modal stays, but without content,
  // and can still be closed.
  const file = useStore((s) => selectOpenFile(s, route.fileId));
  return (
    <BottomModal name={t('label.more')} onClosed={context.navigator.dismissOverlay}>
      {(close) =>
        file && (
          <>
            <Actions file={file} close={close} {...context} />
            <Details file={file} close={close} {...context} />
            <Reactions file={file} close={close} {...context} />
          </>
        )
      }
    </BottomModal>
  );
};

/**
 * Everybody gets two buttons, and those who may edit the file get five. `close` is taken out of
 * the props so that the remaining `context` can be handed to the functions in `fileActions`.
 */
function Actions({ file, close, ...context }: SheetProps) {
  const { actions, navigator } = context;
  const canEdit = useStore((s) => canEditFile(s, file));
  const event = file.eventMetadata;
  // Returns a handler and does nothing yet. Without the inner function, the sheet would be closed
  // while it is being rendered.
  const afterClose = (run: () => unknown) => () => close(run);
  // The question appears above the open sheet. The sheet closes and the file is deleted only after
  // a yes, so somebody who cancels is back at the same buttons.
  const confirmDelete = () =>
    confirm(
      t('albumFile.deleteConfirmation', { target: t(kindOf(file)) }),
      afterClose(() => actions.deleteAlbumFile(file)),
      { danger: true },
    );
  // The whole file is passed, because the modal takes its heading, picture and first level from
  // it.
  const editPrivacy = () => navigator.showBottomModal('EditFilePublishStatusModal', { file });
  // The first button depends on whether the file has an event: it either opens that event or lets
  // the user pick one.
  const forEveryone: FileAction[] = [
    event
      ? {
          label: 'albumFile.viewEventDetail',
          icon: 'event',
          onPress: afterClose(() => openLinkedEvent(context, event.id)),
        }
      : { label: 'albumFile.linkEvent', icon: 'event-link', onPress: afterClose(() => linkToEvent(context, file)) },
    { label: 'share', icon: 'share', onPress: afterClose(() => shareFile(context, file)) },
  ];
  // Delete is the one entry without `afterClose`, since `confirmDelete` closes the sheet itself
  // once the user has agreed.
  const forEditors: FileAction[] = [
    { label: 'edit', icon: 'edit', onPress: afterClose(() => editFile(context, file)) },
    { label: 'editPrivacy', icon: 'lock', onPress: afterClose(editPrivacy) },
    { label: 'delete', icon: 'delete', onPress: confirmDelete },
  ];
  return <AlbumFileActions items={canEdit ? [...forEveryone, ...forEditors] : forEveryone} />;
}

function Details({ file, close, ...context }: SheetProps) {
  const s = useStyles();
  const { privacyStatusChips } = useTheme();
  const { id, title, description, createdAt, user } = file;
  // A title of nothing but spaces is left out like an empty one. The upload line reads, for
  // example, "2024/06/29 (Sat)・Bob Cole" in English. Tags are keyed by their filter, so two with
  // the same name but different filters stay apart.
  return (
    <View style={s.details}>
      <PublishStatusChip
        transparent
        level={publishLevelOf(file)}
        onPress={() => context.navigator.showBottomModal('AlbumFilePublishStatusModal', { file })}
      />
      {title.trim() ? (
        <Text role="heading" style={s.title}>
          {title}
        </Text>
      ) : null}
      {description ? <Text style={s.description}>{description}</Text> : null}
      <Text style={s.upload}>{`${dayjs(createdAt).format('YYYY/MM/DD (ddd)')}・${user.name}`}</Text>
      <View style={s.tags}>
        {getFileTags(file).map((tag) => (
          <StatusChip
            key={JSON.stringify(tag.filter)}
            text={tag.name}
            color={privacyStatusChips.transparent.follower}
            onPress={() => close(() => searchByTag(context, id, tag))}
          />
        ))}
      </View>
    </View>
  );
}

/**
 * The same `like` handler serves both liking and unliking, so the direction is left to
 * `toggleLike`.
 */
function Reactions({ file, close, ...context }: SheetProps) {
  const like = () => toggleLike(context, file);
  // `open` builds a handler for either list; both routes need only the file's id. The comments can
  // be reached from their count as well as from the comment button.
  const open = (route: 'albumFileLikes' | 'albumFileComments') => () =>
    close(() => context.navigator.push(route, { fileId: file.id }));
  return (
    <>
      <ReactionCounts
        items={[
          { of: 'likes', count: file.likesCount, onPress: open('albumFileLikes') },
          { of: 'comments', count: file.commentsCount, onPress: open('albumFileComments') },
        ]}
      />
      <ReactionButtons liked={file.liked} onLike={like} onUnlike={like} onComment={open('albumFileComments')} />
    </>
  );
}

const useStyles = styles((colors) => ({
  details: { gap: 8, paddingTop: 16, paddingHorizontal: 16, borderTopWidth: 1, borderTopColor: colors.divider },
  title: { fontSize: 16, lineHeight: 22, color: colors.primaryText },
  description: { fontSize: 14, lineHeight: 20, color: colors.secondaryText },
  upload: { fontSize: 14, lineHeight: 20, color: colors.hintText },
  tags: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 8, rowGap: 12 },
}));
