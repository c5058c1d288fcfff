/*
 * Shows the PDF whose address comes in the route parameters, under a loading overlay that PdfPages
 * clears through onLoad.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { LoadingOverlay } from '@/Components/LoadingOverlay';
import { PdfPages } from '@/Platform/PdfPages';
import type { Screen } from '@/Store/nav';
import { paramsOf } from '@/Store/navigation';
import FormScreenStyles from '@/Theme/FormScreenStyles';
import { safeAddress } from '@/Utilities/safeAddress';

/** A PDF file that somebody has attached to a record. */
export function PdfView({ route }: Screen) {
  const { url = '' } = paramsOf<'PdfView'>(route);
  // Starts true only with an address: without one no PdfPages is mounted, and nothing would call
  // onLoad to end the overlay.
  const [loading, setLoading] = useState(!!url);
  return (
    <View style={FormScreenStyles.container}>
      {!!url && <PdfPages url={safeAddress(url)} onLoad={() => setLoading(false)} />}
      <LoadingOverlay loading={loading} />
    </View>
  );
}
