import type { ScreenContext } from '@/navigation/screen';
import { locationFormOf } from '@/store/shared/activeForm';
import { useCreatedEntry } from './useCreatedEntry';

/** Selects a location that is created from the open form: an event's or a match offer's, which can be tabs of one page. */
export const useCreatedLocation = ({ actions }: Pick<ScreenContext, 'actions'>) =>
  useCreatedEntry('Location', {
    picked(state) {
      const form = locationFormOf(state);
      return `${form}/${state[form].formData.location?.id}`;
    },
    select(state) {
      const made = state.location.data;
      if (made.id) actions.change(`${locationFormOf(state)}.formData.location`, made);
    },
  });
