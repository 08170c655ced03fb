/*
 * Shows one state at a time below a segment control, with two banners above it that stay in place.
 * The control's items are made from the keys of the table of states, so a new entry there gets its
 * own segment.
 */
import { type ReactNode, useState } from 'react';
import { View } from 'react-native';
import { Empty } from '@/components/feedback/Empty';
import { ErrorView } from '@/components/feedback/ErrorView';
import { InformationBanner } from '@/components/feedback/InformationBanner';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { showSnackbar } from '@/components/feedback/snackbar';
import { SegmentControl } from '@/components/tabs/SegmentControl';
import { SpecView } from '@/components/text/SpecView';
import { t } from '@/i18n/t';

const press = () => showSnackbar('retry');

/** Loading, empty and error states. */
const states: Record<string, () => ReactNode> = {
  // Entries are functions, so their elements are created, and t() is called, when the state is
  // shown and not when the module loads.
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
  Spinner: () => <LoadingSpinner />,
  Spec: () => (
    <SpecView
      items={[t('attachFileGuideText'), { text: t('followers'), subText: t('emptyFollowersContent') }]}
      link="https://www.kolvane.example"
    />
  ),
};

/**
 * The chosen entry is called as a plain function, not rendered as a component. An entry must not
 * use hooks itself, since they would count as hooks of States and change in number with the
 * selection. The first name has to match a key; for an unknown one the optional call draws
 * nothing.
 */
export function States() {
  const [shown, setShown] = useState('Empty');
  return (
    <View style={{ flex: 1 }}>
      <InformationBanner icon="cloud" text="attachFileGuideText" onClose={press} />
      <InformationBanner icon="FontAwesome:exclamation-triangle" text="eventOpenCommentEmptyText" isWarning />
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
