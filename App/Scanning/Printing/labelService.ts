import { fetchWithin, fresh, getRequest, patience } from '@/Data/connection/http';
import { LABEL_API_TOKEN, LABEL_API_URL } from '@/Platform/settings';

/** What the service draws labels of. */
export type Labelled = 'batch_cloths' | 'packages' | 'products' | 'product_variants' | 'productions';

/** In tenths of a millimetre. */
export type LabelStyle = {
  width: number;
  height: number;
  /** 90: the label lies across the paper. */
  rotation: number;
  offset_x: number;
  offset_y: number;
};

const headers = { Authorization: `Bearer ${LABEL_API_TOKEN}` };

export async function fetchLabelStyle(id: string): Promise<LabelStyle> {
  const { data } = await getRequest(`${LABEL_API_URL}label_styles/${encodeURIComponent(id)}`, headers);
  if (!data?.width || !data.height) throw new Error('找不到该不干胶样式，请重新选择打印尺寸');
  return { rotation: 1, offset_x: 0, offset_y: 0, ...data };
}

export const labelImageAddress = (kind: Labelled, id: string, styleId: string) =>
  `${LABEL_API_URL}${kind}/${encodeURIComponent(id)}/label_image?label_style_id=${encodeURIComponent(styleId)}`;

/** The picture of a label, in dots. */
export const fetchLabelImage = (
  kind: Labelled,
  id: string,
  styleId: string,
  { width, height }: { width: number; height: number },
) =>
  fetchWithin(
    patience,
    `${labelImageAddress(kind, id, styleId)}&resize_width=${width}&resize_height=${height}&auto_rotate=true`,
    { headers: { ...fresh, ...headers } },
    async (response) => {
      // The service may tell in JSON why there is no picture, and call that a success.
      const isText = /json|text/.test(response.headers.get('Content-Type') ?? '');
      if (response.status !== 200 || isText) throw new Error('没有取到不干胶图片，请稍后再试');
      return new Uint8Array(await response.arrayBuffer());
    },
  );
