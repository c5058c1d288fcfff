/**
 * What a build is made for. Each value comes from an `EXPO_PUBLIC_…` variable of the build, and `.env.example` tells
 * what each is for. The variables are read by their full names, because the bundler writes their values in.
 * Without any, the app talks to the server that served it.
 */

/** Tells the environment that the build belongs to. Requests go to `GRAPHQL_ENDPOINT`. */
export const GRAPHQL_URL = process.env.EXPO_PUBLIC_GRAPHQL_URL || '/graphql';
export const GRAPHQL_ENDPOINT = process.env.EXPO_PUBLIC_GRAPHQL_ENDPOINT || GRAPHQL_URL;
export const isProduction = GRAPHQL_URL === process.env.EXPO_PUBLIC_PRODUCTION_GRAPHQL_URL;

type Environment = 'staging' | 'production' | 'release' | 'pre_staging';

function environmentOf(address: string): Environment {
  if (address.includes('pre-staging')) return 'pre_staging';
  if (address.includes('staging')) return 'staging';
  if (address.includes('release')) return 'release';
  return 'production';
}

const environment = environmentOf(GRAPHQL_URL);
/** Replaces the system's name as the key of the upgrade manifest. */
export const PLATFORM = process.env.EXPO_PUBLIC_PLATFORM || undefined;
/** The locale under which the texts of labels are read. */
export const LANGUAGE = process.env.EXPO_PUBLIC_LANGUAGE || 'zh_CN';

export const API_URL = process.env.EXPO_PUBLIC_API_URL || '';
export const PASSPORT_URL = process.env.EXPO_PUBLIC_PASSPORT_URL || '';
/** Sent with the request for an SMS code. */
export const DEVICE_UUID = process.env.EXPO_PUBLIC_DEVICE_UUID || '';

const labelServices = {
  pre_staging: process.env.EXPO_PUBLIC_LABEL_API_URL_PRE_STAGING,
  staging: process.env.EXPO_PUBLIC_LABEL_API_URL_STAGING,
  release: process.env.EXPO_PUBLIC_LABEL_API_URL,
  production: process.env.EXPO_PUBLIC_LABEL_API_URL,
};
/** The REST service that draws labels. */
export const LABEL_API_URL = labelServices[environment] || '/api/v1/';
export const LABEL_API_TOKEN = process.env.EXPO_PUBLIC_LABEL_API_TOKEN || '';

/** The key to the pictures that the server draws: quality reports, and lists for customers. */
export const PRINT_IMAGE_TOKEN = process.env.EXPO_PUBLIC_PRINT_IMAGE_TOKEN || '';

export const SHORT_LINK_URL =
  (isProduction ? process.env.EXPO_PUBLIC_SHORT_LINK_URL : process.env.EXPO_PUBLIC_SHORT_LINK_URL_STAGING) ||
  '/';

const trackerTokens = {
  pre_staging: process.env.EXPO_PUBLIC_TRACKER_TOKEN_PRE_STAGING,
  staging: process.env.EXPO_PUBLIC_TRACKER_TOKEN_STAGING,
  release: process.env.EXPO_PUBLIC_TRACKER_TOKEN_RELEASE,
  production: process.env.EXPO_PUBLIC_TRACKER_TOKEN,
};
export const TRACKER_URL = process.env.EXPO_PUBLIC_TRACKER_URL || '/api/events';
export const TRACKER_TOKEN = trackerTokens[environment] || '';

export const UPGRADE_MANIFEST_URL = process.env.EXPO_PUBLIC_UPGRADE_MANIFEST_URL || '/app.json';
/** Counts the hot updates of a version, as in "v17". Builds for the stores have none. */
export const UPDATE_LABEL = process.env.EXPO_PUBLIC_UPDATE_LABEL || undefined;
/** Names the app to the push service. Without it the phone gets no notifications. */
export const PUSH_KEY = process.env.EXPO_PUBLIC_PUSH_KEY || undefined;
/** Without it no crash reports are sent. */
export const CRASH_REPORT_DSN = process.env.EXPO_PUBLIC_CRASH_REPORT_DSN || undefined;

/** Where the pieces of a map come from: `{x}`, `{y}` and `{z}` in it stand for the piece. Without it there is no map. */
export const MAP_URL = (process.env.EXPO_PUBLIC_MAP_URL || '').replace(
  '{key}',
  process.env.EXPO_PUBLIC_MAP_KEY || '',
);

/** Stands before the "?" of every QR code on a document. */
export const SITE_URL = process.env.EXPO_PUBLIC_SITE_URL || 'https://suolan.example/';
export const AGREEMENT_URL = process.env.EXPO_PUBLIC_AGREEMENT_URL || '/agreement.html';
export const PRIVACY_URL = process.env.EXPO_PUBLIC_PRIVACY_URL || '/privacy.html';
export const hotLine = process.env.EXPO_PUBLIC_HOT_LINE || '400-000-0000';
