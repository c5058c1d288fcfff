import { useEffect } from 'react';
import { renewTokens } from '@/Data/connection/client';
import { EventTrackerIdentity, trackerRequest } from '@/Data/connection/tracker';
import { changeSession, readSession } from '@/Data/session';
import {
  fetchCurrencySetting,
  gramWeightUnitSetting,
  productionPlushMode,
  widthUnitSetting,
} from '@/Data/settingQueries';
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
    knownDevices,
    fetchCurrencySetting,
    widthUnitSetting,
    gramWeightUnitSetting,
    productionPlushMode,
    props<{ viewer: Viewer }>(),
  ],
  function Housekeeping({ devices, viewer }) {
    /** The first opening after a sign-in has fresh tokens; every later one renews them. */
    const keepSignedIn = async () => {
      const { needRefreshToken } = await readSession();
      await (needRefreshToken === 'false' ? changeSession({ needRefreshToken: 'true' }) : renewTokens());
    };
    useEffect(() => {
      // What the user is waiting for goes first.
      const timer = setTimeout(() => keepSignedIn().catch(console.warn));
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
