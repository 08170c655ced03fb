import type { ReactNode } from 'react';
import { ErrorView } from '@/components/ErrorView';
import { Spinner } from '@/components/Spinner';
import type { ScreenProps } from '@/screens/kit/screen';
import type { RootState } from '@/store/kit/types';
import { useStore } from '@/store/kit/use';

/** Whether the stored choice that a form changes is here. Until then the store may hold another one. */
export const isChoiceHeld = ({ choice }: RootState) => choice.loaded && !choice.loading;

/** Shows the form of a stored choice, `route.choiceId`, once it can be changed. */
export function HeldChoice({
  actions,
  route,
  children,
}: Pick<ScreenProps, 'actions' | 'route'> & { children: ReactNode }) {
  const isHeld = useStore(isChoiceHeld);
  const { loading, error } = useStore(({ choice }) => choice);
  if (isHeld) return children;
  if (loading || !error) return <Spinner />;
  return (
    <ErrorView error={error} buttonText="retry" handleOnPress={() => actions.fetchChoice(Number(route.choiceId))} />
  );
}
