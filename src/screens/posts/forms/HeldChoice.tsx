import type { ReactNode } from 'react';
import { ErrorView } from '@/components/ErrorView';
import { Spinner } from '@/components/Spinner';
import type { Route } from '@/screens/kit/routes';
import type { ScreenProps } from '@/screens/kit/screen';
import type { RootState } from '@/store/kit/types';
import { useStore } from '@/store/kit/use';

/** Whether the stored choice `route.choiceId` has loaded. */
export const isChoiceHeld = ({ choice }: RootState, route: Route) =>
  choice.loaded && !choice.loading && choice.data.id === route.choiceId;

/** Shows the form of the stored choice `route.choiceId` once it has loaded. */
export function HeldChoice({
  actions,
  route,
  children,
}: Pick<ScreenProps, 'actions' | 'route'> & { children: ReactNode }) {
  const isLoaded = useStore((s) => isChoiceHeld(s, route));
  const { loading, error } = useStore(({ choice }) => choice);
  if (isLoaded) return children;
  if (loading) return <Spinner />;
  const retry = () => actions.fetchChoice(route.postId as number, route.choiceId as number);
  return <ErrorView error={error} buttonText="retry" handleOnPress={retry} />;
}
