import { getBrightnessAsync, restoreSystemBrightnessAsync, setBrightnessAsync } from 'expo-brightness';
import { AppState, Platform } from 'react-native';

/** Changes run one by one, so that a reading never returns the full brightness that an earlier caller has set. */
let lastChange = Promise.resolve();
/** Set while the screen is at full brightness. */
let restore: (() => Promise<void>) | undefined;
let callers = 0;

async function raise() {
  if (Platform.OS === 'android') {
    // Setting the old level again would switch off automatic brightness for as long as the app runs.
    restore = restoreSystemBrightnessAsync;
  } else {
    const level = await getBrightnessAsync().catch(() => undefined);
    restore = async () => {
      if (level !== undefined) await setBrightnessAsync(level);
    };
  }
  await setBrightnessAsync(1);
}

function update() {
  lastChange = lastChange
    .then(async () => {
      // On iOS the level is the whole phone's, so it goes back when the user leaves the app.
      const isWanted = callers > 0 && AppState.currentState !== 'background' && AppState.currentState !== 'inactive';
      if (isWanted) return restore ? undefined : raise();
      const undo = restore;
      restore = undefined;
      await undo?.();
    })
    .catch(() => {});
}

/** Sets the screen to full brightness, so that a till can scan it. Call the returned function once to undo that. */
export function raiseBrightness() {
  const subscription = AppState.addEventListener('change', update);
  callers++;
  update();
  return () => {
    subscription.remove();
    callers--;
    update();
  };
}
