import { useEffect } from 'react';
import { EventTrackerIdentity, trackerRequest } from '@/Data/connection/tracker';
import { changeSession, readSession, renewSession } from '@/Data/session';
import {
  fetchCurrencySetting,
  gramWeightUnitSetting,
  productionPlushMode,
  widthUnitSetting,
} from '@/Data/settingQueries';
import { refreshToken } from '@/Data/signInQueries';
import { props, withData } from '@/Data/withData';
import { updateLinkedDevice } from '@/Scanning/Devices/linkedDevice';
import { knownDevices } from '@/Scanning/deviceQueries';

type Viewer = { id: string; currentCompany?: { id: string } | null };

/**
 * What the first screen of a signed-in user takes care of beside the menu. Draws nothing. The settings are only loaded
 * here, so that forms have them at hand.
 */
export const Housekeeping = withData(
  [
    refreshToken,
    knownDevices,
    fetchCurrencySetting,
    widthUnitSetting,
    gramWeightUnitSetting,
    productionPlushMode,
    props<{ viewer: Viewer }>(),
  ],
  function Housekeeping({ refreshToken, devices, viewer }) {
    /** The first opening after a sign-in has fresh tokens; every later one renews them. */
    const renewTokens = async () => {
      const session = await readSession();
      if (session.needRefreshToken === 'false') return changeSession({ needRefreshToken: 'true' });
      const { refreshToken: renewed } = await refreshToken({
        variables: { input: { refreshToken: session.refreshToken } },
      });
      await renewSession(session.refreshToken, {
        token: renewed.jwtToken,
        refreshToken: renewed.refreshToken,
      });
    };
    useEffect(() => {
      // What the user is waiting for goes first.
      const timer = setTimeout(() => renewTokens().catch(console.warn));
      return () => clearTimeout(timer);
    }, []);

    const companyId = viewer.currentCompany?.id;
    useEffect(() => {
      const identity = EventTrackerIdentity.ShareInstance();
      if (!companyId || identity.getXET()) return;
      identity.setXET({ XETCID: companyId, XETUID: viewer.id });
      void trackerRequest({ event: 'open', payload: {} });
    }, [companyId, viewer.id]);

    const known = devices.devices?.nodes ?? [];
    useEffect(() => {
      if (known.length > 0) updateLinkedDevice(known).catch(console.warn);
    }, [known.length]);

    return null;
  },
);
