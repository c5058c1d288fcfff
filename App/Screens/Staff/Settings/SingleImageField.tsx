import { FieldRow } from '@/Components/Inputs/FieldRow';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { launchCamera, showImagePicker } from '@/Utilities/pictures';

/** `exist` marks the one that the record has already. */
export type SingleImage = { uri: string; type?: string };

type Props = {
  value?: SingleImage;
  onChange: (image: SingleImage) => void;
  label?: string;
  placeholder?: string;
  /** Offers no photo library. */
  onlyCamera?: boolean;
};

/** A field that holds one picture: another one takes its place. */
export function SingleImageField({ value, onChange, label, placeholder, onlyCamera }: Props) {
  const pick = () => (onlyCamera ? launchCamera(onChange) : showImagePicker(onChange));
  return (
    <FieldRow label={label} placeholder={placeholder} onPress={pick}>
      {value?.uri && <ImageGallery images={[value.uri]} />}
    </FieldRow>
  );
}
