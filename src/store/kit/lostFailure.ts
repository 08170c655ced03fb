/** Tells the user of a write that failed when the screen that asked for it has closed. */
type Tell = (error: unknown, retry: () => Promise<void>) => void;

let watchScreen = (): (() => boolean) => () => true;
let tell: Tell = () => {};

/** The shell says here how to know whether the present screen is still open later, and how to tell the user. */
export function onLostFailure(screen: typeof watchScreen, say: Tell) {
  watchScreen = screen;
  tell = say;
}

/** To be called when a write begins. */
export function lostFailure(): Tell {
  const isOpen = watchScreen();
  return (error, retry) => {
    // A reply of 401 carries nothing: the user has been signed out, and sees that.
    if (error !== undefined && !isOpen()) tell(error, retry);
  };
}
