import { build } from '../scripts/build.ts';
import { chromium } from '../scripts/chromium.ts';

/** Before the first journey: the browser, and the app as it stands. */
export default function setup() {
  chromium();
  build();
}
