/*
 * Renders its children only while the `choice` record in the store is the one asked for; until
 * then it shows a spinner, or an error view that can fetch again.
 */
import type { ReactNode } from 'react';
import { ErrorView } from '@/components/feedback/ErrorView';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { useStore } from '@/store/kit/hooks';
import type { Actions, RootState } from '@/store/kit/types';

/**
 * `loaded` alone isn't enough: it can be true for a different choice, so form fields would show
 * that one's values.
 */
export const isChoiceLoaded = ({ choice }: RootState, choiceId: number) =>
  choice.loaded && !choice.loading && choice.data.id === choiceId;

interface LoadedChoiceProps {
  actions: Actions;
  postId: number;
  choiceId: number;
  children: ReactNode;
}

/** Shows the form of a stored choice once it has loaded. */
export function LoadedChoice({ actions, postId, choiceId, children }: LoadedChoiceProps) {
  const isLoaded = useStore((s) => isChoiceLoaded(s, choiceId));
  const { loading, error } = useStore(({ choice }) => choice);
  if (isLoaded) return children;
  // Checked after `isLoaded`, which is already false during a fetch, so a reload also swaps the
  // form for the spinner.
  if (loading) return <LoadingSpinner />;
  const retry = () => actions.fetchChoice(postId, choiceId);
  return <ErrorView error={error} buttonText="retry" handleOnPress={retry} />;
}
