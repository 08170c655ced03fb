/*
 * Shows who likes an album file, on one tab for members and one for followers. Both lists are set
 * up here and not in their tabs, because each tab's title shows its total. For a private file the
 * followers' tab also explains why they can't see it, and offers the setting to those who may edit
 * the file.
 */
import { Empty } from '@/components/feedback/Empty';
import { InformationBanner } from '@/components/feedback/InformationBanner';
import { TabPages } from '@/components/tabs/TabPages';
import { t } from '@/i18n/t';
import type { Screen, ScreenContext } from '@/navigation/screen';
import { LikesList, useLikes } from '@/screens/shared/comments/LikesList';
import type { OpenAlbumFile } from '@/store/album/albumFileForm';
import { useStore } from '@/store/kit/hooks';
import { canEditFile, kindOf, useOpenFile } from '../viewer/openFile';

/** The members and the followers who like a file. */
export const AlbumFileLikes: Screen<{ fileId: string }> = ({ route: { fileId }, ...context }) => {
  const { actions } = context;
  // May be undefined, in which case the followers' tab shows the plain list.
  const file = useOpenFile(context, fileId);
  // Until a total is known, the title counts 0.
  const members = useLikes('albumFileMemberLikes', fileId, {
    fetch: actions.fetchAlbumFileMemberLikes,
    fetchMore: actions.fetchMoreAlbumFileMemberLikes,
  });
  const followers = useLikes('albumFileFollowerLikes', fileId, {
    fetch: actions.fetchAlbumFileFollowerLikes,
    fetchMore: actions.fetchMoreAlbumFileFollowerLikes,
  });
  return (
    <TabPages
      pages={[
        {
          title: t('albumFile.likes.memberListTab', { count: members.list.total ?? 0 }),
          content: <LikesList likes={members} {...context} />,
        },
        {
          title: t('albumFile.likes.followerListTab', { count: followers.list.total ?? 0 }),
          content:
            file?.publishLevel === 'private' ? (
              <PrivateFileLikes file={file} likes={followers} {...context} />
            ) : (
              <LikesList likes={followers} {...context} />
            ),
        },
      ]}
    />
  );
};

interface PrivateFileLikesProps extends ScreenContext {
  likes: ReturnType<typeof useLikes>;
  file: OpenAlbumFile;
}

/** Followers can't see the file, but may have liked it while they could. */
function PrivateFileLikes({ file, likes, ...context }: PrivateFileLikesProps) {
  const canEdit = useStore((s) => canEditFile(s, file));
  const words = { target: t(kindOf(file)) };
  const notice = { text: t('albumFile.privateMedia', words) };
  // Left undefined for users who can't edit the file, so neither notice gets an action from here.
  const editPrivacy = canEdit
    ? () => context.navigator.showBottomModal('EditFilePublishStatusModal', { file })
    : undefined;
  // An empty list counts only once it has loaded. Before that, `LikesList` below is shown without
  // the banner, so the lock doesn't appear too early.
  if (likes.list.loaded && !likes.list.data.length)
    return (
      <Empty
        icon="lock"
        title={notice}
        content={{ text: t('albumFile.likes.emptyTextPrivateMedia', words) }}
        button="albumFile.editPrivacySetting"
        onPress={editPrivacy}
      />
    );
  return (
    <>
      {likes.list.data.length > 0 && (
        <InformationBanner isWarning icon="FontAwesome:exclamation-triangle" text={notice} onPress={editPrivacy} />
      )}
      <LikesList likes={likes} {...context} />
    </>
  );
}
