import { build } from '../scripts/build.ts';
import { chromium } from '../scripts/chromium.ts';
import { giveUp } from '../scripts/giveUp.ts';

/** Before the first journey: the browser, and the app as it stands. */
export default function setup() {
  try {
    chromium();
    build();
  } catch (error) {
    giveUp(error);
  }
}
