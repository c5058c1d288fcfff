import { TextDialog } from '@/Components/Inputs/TextDialog';
import { detectCustomerInfo } from '@/Utilities/contactText';
import { addressType } from '@/Utilities/optionConstants';
import { Toast } from '@/Utilities/Toast';
import type { AddressValues } from './addressFields';

const [atHome, abroad] = addressType;

type Detected = AddressValues & { name?: string; phone?: string };

/** What a pasted contact says, for a form that has `addressFields`. The user is told where it says nothing. */
export function detectedIn(text: string): Detected | undefined {
  if (!text.replace(/[\s,，]/g, '')) {
    Toast.fail('请输入有效信息');
    return undefined;
  }
  const { name, phone, areaType, country, inBorderAddress, street } = detectCustomerInfo(text);
  const isAbroad = areaType === 'foreign';
  const region = inBorderAddress?.filter((place) => place !== undefined);
  return {
    name,
    phone,
    street,
    addressType: isAbroad ? abroad : atHome,
    outBorderAddress: isAbroad && country ? { value: country, label: country } : undefined,
    inBorderAddress: isAbroad ? undefined : region,
  };
}

type Props = { onDetect: (values: Detected) => void; onClose: () => void };

/** Takes a contact as it stands in a chat or a shop. */
export const DetectDialog = ({ onDetect, onClose }: Props) => (
  <TextDialog
    title="智能识别"
    placeholder="黏贴整段地址，自动识别姓名、电话和地址，以逗号分隔，例如：梭澜，13200000000，浙江省绍兴市柯桥区某某大厦001号"
    onSave={(text) => {
      const values = detectedIn(text);
      if (!values) return;
      onDetect(values);
      onClose();
    }}
    onClose={onClose}
  />
);
