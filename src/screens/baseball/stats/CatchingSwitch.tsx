import { SegmentControl } from '@/components/tabs/SegmentControl';

interface CatchingSwitchProps {
  isCatching: boolean;
  onToggle: () => void;
}

/** Switches between the fielding stats of all fielders and those of catchers. */
export const CatchingSwitch = ({ isCatching, onToggle }: CatchingSwitchProps) => (
  <SegmentControl
    items={[
      { title: 'fieldPlayerResult', selected: !isCatching, onPress: onToggle },
      { title: 'catchingResult', selected: isCatching, onPress: onToggle },
    ]}
  />
);
