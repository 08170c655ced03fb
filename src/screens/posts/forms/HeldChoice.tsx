/*
 * Holds back a choice's form until the store's single `choice` record is the requested one, with a
 * spinner or a retry view in the meantime.
 */
import type { ReactNode } from 'react';
import { ErrorView } from '@/components/ErrorView';
import { Spinner } from '@/components/Spinner';
import type { Actions, RootState } from '@/store/kit/types';
import { useStore } from '@/store/kit/use';

/**
 * The id matters because the record may belong to another choice: with 7 loaded and 8 requested,
 * this is false.
 */
export const isChoiceHeld = ({ choice }: RootState, choiceId: number) =>
  choice.loaded && !choice.loading && choice.data.id === choiceId;

interface HeldChoiceProps {
  actions: Actions;
  postId: number;
  choiceId: number;
  children: ReactNode;
}

/** Shows the form of a stored choice once it has loaded. */
export function HeldChoice({ actions, postId, choiceId, children }: HeldChoiceProps) {
  const isLoaded = useStore((s) => isChoiceHeld(s, choiceId));
  const { loading, error } = useStore(({ choice }) => choice);
  if (isLoaded) return children;
  if (loading) return <Spinner />;
  // Reached whenever the choice is neither held nor loading, not just after a failed request.
  const retry = () => actions.fetchChoice(postId, choiceId);
  return <ErrorView error={error} buttonText="retry" handleOnPress={retry} />;
}
