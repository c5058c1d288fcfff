import { build } from '../scripts/build';
import { chromium } from '../scripts/chromium';

/** Before the first journey: the browser, and the app as it stands. */
export default function setup() {
  process.env.CHROMIUM = chromium();
  build();
}
