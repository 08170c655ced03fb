import type { StandIn } from '../standin/index';

declare global {
  /** The server of this test. */
  var standIn: StandIn;
}
