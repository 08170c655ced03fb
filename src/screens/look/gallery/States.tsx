/*
 * Shows two banners and, below them, one state at a time, chosen with a segment control. The
 * segments are made from the keys of the states table, so adding an entry there adds its segment
 * too.
 */
import { type ReactNode, useState } from 'react';
import { View } from 'react-native';
import { Banner } from '@/components/Banner';
import { Empty } from '@/components/Empty';
import { ErrorView } from '@/components/ErrorView';
import { SegmentControl } from '@/components/SegmentControl';
import { SpecView } from '@/components/SpecView';
import { Spinner } from '@/components/Spinner';
import { snackbar } from '@/components/snackbar';
import { t } from '@/i18n/t';

/**
 * Stands in for every button, refresh and close handler here, so a press is visible but changes
 * nothing.
 */
const press = () => snackbar('retry');

/** Loading, empty and error states. */
const states: Record<string, () => ReactNode> = {
  Empty: () => (
    <Empty
      title="emptyFollowersTitle"
      content="emptyFollowersContent"
      button="emptyFollowersButtonText"
      onPress={press}
      onRefresh={press}
    />
  ),
  Error: () => <ErrorView message="The server can’t be reached." buttonText="retry" handleOnPress={press} />,
  Spinner: () => <Spinner />,
  // Covers both shapes of an item: a plain string, and a text with a subtext.
  Spec: () => (
    <SpecView
      items={[t('attachFileGuideText'), { text: t('followers'), subText: t('emptyFollowersContent') }]}
      link="https://www.kolvane.example"
    />
  ),
};

export function States() {
  // Must be a key of the states table. An unknown name would select no segment and render nothing
  // below it.
  const [shown, setShown] = useState('Empty');
  return (
    <View style={{ flex: 1 }}>
      <Banner icon="cloud" text="attachFileGuideText" onClose={press} />
      <Banner icon="FontAwesome:exclamation-triangle" text="eventOpenCommentEmptyText" isWarning />
      <SegmentControl
        items={Object.keys(states).map((name) => ({
          title: { text: name },
          selected: name === shown,
          onPress: () => setShown(name),
        }))}
      />
      {states[shown]?.()}
    </View>
  );
}
