import type { ScreenContext } from '@/navigation/screen';
import type { RootState } from '@/store/kit/types';
import { ActiveForm } from '@/store/shared/activeForm';
import { useCreatedEntry } from './useCreatedEntry';

/** The form that takes the location. Those of an event and of a match offer can be tabs of one page. */
const formOf = ({ activeForm }: RootState) => (activeForm === ActiveForm.MatchOffer ? 'matchOffer' : 'event');

/** Selects a location that is created from the open form. */
export const useCreatedLocation = ({ actions }: Pick<ScreenContext, 'actions'>) =>
  useCreatedEntry('Location', {
    picked: (state) => `${formOf(state)}/${state[formOf(state)].formData.location?.id}`,
    select(state) {
      const made = state.location.data;
      if (made.id) actions.change(`${formOf(state)}.formData.location`, made);
    },
  });
