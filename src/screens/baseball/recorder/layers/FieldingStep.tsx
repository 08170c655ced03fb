/*
 * Decides once, on mounting, whether the demonstration comes before the entry of the fielders.
 * Closing it switches to the entry for as long as this component stays mounted.
 */
import { useState } from 'react';
import type { BaseballSituation } from '@/api/records';
import { useAppStore, useStore } from '@/store/kit/hooks';
import type { FieldLayout } from '../field/fieldLayout';
import { BaseballPlayByPlayFielding } from './BaseballPlayByPlayFielding';
import { BaseballPlayByPlayFieldingGuideAnimation } from './BaseballPlayByPlayFieldingGuideAnimation';
import { selectFieldingMode } from './fieldingMode';

interface FieldingStepProps {
  layout: FieldLayout;
  next: BaseballSituation;
  isSoftball: boolean;
}

/** The entry of a play's fielders, after a demonstration unless the scorer has turned that off. */
export function FieldingStep({ layout, next, isSoftball }: FieldingStepProps) {
  const { actions } = useAppStore();
  // A set baseballFieldingGuide means that the demonstration is turned off. Modes other than
  // 'fielders' and 'hit' go straight to the entry.
  const hasGuide = useStore((state) => {
    const mode = selectFieldingMode(state);
    return !state.baseballPlays.baseballFieldingGuide && (mode === 'fielders' || mode === 'hit');
  });
  // The initial value is used only in the first render, so a later change in the store neither
  // brings the demonstration back nor cuts it short.
  const [isGuideClosed, setGuideClosed] = useState(!hasGuide);
  if (isGuideClosed) return <BaseballPlayByPlayFielding layout={layout} next={next} isSoftball={isSoftball} />;
  return (
    <BaseballPlayByPlayFieldingGuideAnimation
      layout={layout}
      isSoftball={isSoftball}
      onClose={(isNeverShownAgain) => {
        if (isNeverShownAgain) actions.setBaseballFieldingGuide();
        setGuideClosed(true);
      }}
    />
  );
}
