/**
 * Does nothing, so a long press gives no knock in browsers.
 */
export function longPressImpulse() {}
