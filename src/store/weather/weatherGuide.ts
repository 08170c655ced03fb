import { hint } from '../kit/hint';
import { slice } from '../kit/slice';

/** Whether location lists show the hint that events with a location get a weather forecast. */
const initial = () => false as boolean;
const guide = slice('weatherGuide', initial, {
  SHOW_WEATHER_GUIDE: () => true,
  HIDE_WEATHER_GUIDE: () => false,
  SET_WEATHER_GUIDE: () => false,
});

export { guide as weatherGuideSlice };

export const [getShownWeatherGuide, setShownWeatherGuide] = hint('isWeatherGuide', {
  show: guide.SHOW_WEATHER_GUIDE,
  hide: guide.HIDE_WEATHER_GUIDE,
  close: guide.SET_WEATHER_GUIDE,
});
