import { View } from "react-native";
import { Picture, type PictureProps, type PictureSource } from "./Picture";
import { useFailedPicture } from "./useFailedPicture";

export type VYNImageProps = Omit<PictureProps, "onError"> & { defaultSource?: PictureSource };

/** A picture that gives way to its default when it has no address or cannot be loaded. */
export function VYNImage({ source, defaultSource, ...props }: VYNImageProps) {
  const { failed, onError } = useFailedPicture(source);
  if (!failed) return <Picture {...props} source={source} onError={onError} />;
  return defaultSource ? <Picture {...props} source={defaultSource} /> : <View style={props.style} />;
}
