import { useEffect, useEffectEvent, useRef } from 'react';
import { useStore } from '@/store/kit/hooks';

/** Runs `reload` when the team's number of followers has changed, as after one was removed on their profile. */
export function useOnFollowersChanged(reload: () => unknown) {
  const count = useStore(({ currentTeam }) => currentTeam.followersCount);
  const shownCount = useRef(count);
  const onChange = useEffectEvent(reload);
  useEffect(() => {
    if (count !== shownCount.current) onChange();
    shownCount.current = count;
  }, [count]);
}
