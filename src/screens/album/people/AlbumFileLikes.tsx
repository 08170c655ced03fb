import { Empty } from '@/components/feedback/Empty';
import { InformationBanner } from '@/components/feedback/InformationBanner';
import { List } from '@/components/lists/List';
import { TabPages } from '@/components/tabs/TabPages';
import { t } from '@/i18n/t';
import type { Screen, ScreenContext } from '@/navigation/screen';
import { useOwnRecord } from '@/navigation/useOwnRecord';
import { ReactionListRow } from '@/screens/shared/comments/ReactionListRow';
import type { AlbumFileLikesState } from '@/store/album/albumFileLikes';
import type { OpenAlbumFile } from '@/store/album/openAlbumFile';
import { useStore } from '@/store/kit/hooks';
import { canEditFile, kindOf, useOpenFile } from '../viewer/openFile';

/** The members and the followers who like a file. */
export const AlbumFileLikes: Screen<{ fileId: string }> = ({ route: { fileId }, ...context }) => {
  const { actions } = context;
  const file = useOpenFile(context, fileId);
  const members = useLikes('albumFileMemberLikes', fileId, {
    load: () => actions.fetchAlbumFileMemberLikes(fileId),
    loadMore: () => actions.fetchMoreAlbumFileMemberLikes(fileId),
  });
  const followers = useLikes('albumFileFollowerLikes', fileId, {
    load: () => actions.fetchAlbumFileFollowerLikes(fileId),
    loadMore: () => actions.fetchMoreAlbumFileFollowerLikes(fileId),
  });
  return (
    <TabPages
      pages={[
        {
          title: t('albumFile.likes.memberListTab', { count: members.list.total }),
          content: <LikeList likes={members} {...context} />,
        },
        {
          title: t('albumFile.likes.followerListTab', { count: followers.list.total }),
          content:
            file?.publishLevel === 'private' ? (
              <PrivateFileLikes file={file} likes={followers} {...context} />
            ) : (
              <LikeList likes={followers} {...context} />
            ),
        },
      ]}
    />
  );
};

interface Loaders {
  load: () => unknown;
  loadMore: () => unknown;
}
interface LikeListProps extends ScreenContext {
  likes: Loaders & { list: AlbumFileLikesState };
}

const loadingList: AlbumFileLikesState = { loading: true, loaded: false, total: 0, data: [], pageInfo: {} };

function useLikes(key: 'albumFileMemberLikes' | 'albumFileFollowerLikes', fileId: string, loaders: Loaders) {
  const isOwn = useOwnRecord(key, fileId, { load: loaders.load });
  const list = useStore((s) => s[key]);
  return { ...loaders, list: isOwn ? list : loadingList };
}

const LikeList = ({ likes: { list, load, loadMore }, ...context }: LikeListProps) => (
  <List
    of={list}
    rows={list.data}
    row={({ user, userType }) => <ReactionListRow user={user} userType={userType} {...context} />}
    empty={{ title: 'emptyLikesTitle' }}
    onRefresh={load}
    onEnd={loadMore}
  />
);

/** Followers can't see the file, but may have liked it while they could. */
function PrivateFileLikes({ file, likes, ...context }: LikeListProps & { file: OpenAlbumFile }) {
  const canEdit = useStore((s) => canEditFile(s, file));
  const words = { target: t(kindOf(file)) };
  const notice = { text: t('albumFile.privateMedia', words) };
  const editPrivacy = canEdit
    ? () => context.navigator.showBottomModal('EditFilePublishStatusModal', { file })
    : undefined;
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
      <LikeList likes={likes} {...context} />
    </>
  );
}
