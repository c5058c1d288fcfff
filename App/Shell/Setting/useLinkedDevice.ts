import { useEffect, useState } from 'react';
import { storage } from '@/Platform/storage';
import { events } from '@/Utilities/events';

/** The name of the printer that is linked on this phone; empty without one. */
export function useLinkedDevice() {
  const [name, setName] = useState('');
  useEffect(() => {
    storage
      .get('printLocalSetting')
      .then((text) => setName(JSON.parse(text ?? '{}').printDeviceName ?? ''))
      .catch(console.warn);
    return events.on('printDeviceNameChanged', setName);
  }, []);
  return name;
}
