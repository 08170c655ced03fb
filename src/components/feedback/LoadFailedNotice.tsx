import { createContext, useContext, useLayoutEffect } from 'react';
import { Text, View } from 'react-native';
import { getErrorMessage, isGone } from '@/api/errors';
import { StoreContext } from '@/store/kit/hooks';
import { styles } from '@/theme/theme';
import { Button } from '../buttons/Button';
import { HoldTapsContext } from '../layout/lateContent';

interface LoadFailedNoticeProps {
  error?: unknown;
  /** Says in place of the error what the content lacks. */
  text?: string;
  onRetry?: () => unknown;
}

/** True below a notice that speaks for the whole page. Further ones would only repeat it. */
export const HasNoticeAboveContext = createContext(false);

/** Shown above stale content after a reload has failed. "Retry" also repeats what else of the page has failed to load. */
export const LoadFailedNotice = (props: LoadFailedNoticeProps) =>
  !useContext(HasNoticeAboveContext) && <Notice {...props} />;

function Notice({ error, text, onRetry }: LoadFailedNoticeProps) {
  const s = useStyles();
  const store = useContext(StoreContext);
  const holdTaps = useContext(HoldTapsContext);
  useLayoutEffect(holdTaps, [holdTaps]);
  function retry() {
    onRetry?.();
    store?.freshness.retry();
  }
  return (
    <View style={s.notice}>
      <Text role="alert" style={[s.text, !text && s.error]}>
        {text ?? getErrorMessage(error)}
      </Text>
      {onRetry && !isGone(error) && <Button text="retry" type="flat" onPress={retry} />}
    </View>
  );
}

const useStyles = styles((colors) => ({
  notice: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 44,
    paddingLeft: 16,
    backgroundColor: colors.content,
  },
  text: { flex: 1, paddingVertical: 4, fontSize: 13, lineHeight: 18, color: colors.primaryText },
  error: { color: colors.errorText },
}));
