import { useEffect, useState } from 'react';
import { InformationBanner } from '@/components/feedback/InformationBanner';
import { useChatOnline } from '@/store/chat/useChatData';

/** Connecting takes a moment even on a good network. */
const DELAY_MS = 1000;

/** Says that what is shown may be old. A tap tries to connect at once. */
export function OfflineNotice() {
  const { data: isOnline, retry } = useChatOnline();
  const [isShown, setShown] = useState(false);
  useEffect(() => {
    if (isOnline !== false) return setShown(false);
    const timer = setTimeout(() => setShown(true), DELAY_MS);
    return () => clearTimeout(timer);
  }, [isOnline]);
  return isShown && <InformationBanner icon="cloud-off" text="label.chatOffline" onPress={retry} />;
}
