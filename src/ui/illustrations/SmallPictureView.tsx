import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { IconPath } from '../icons/IconPath';
import { Circle, Svg } from '../svg';
import type { PictureProps } from './PictureProps';
import type { SmallPicture } from './smallPictures';

const colorOf = ({ color = 'TEXTCOLORFIVE' }: SmallPicture) =>
  color.startsWith('#') ? color : (CurrentTheme.Theme[color as 'TEXTCOLORFIVE'] as string);

export function SmallPictureView({
  picture,
  fill,
  stroke,
  ...rest
}: PictureProps & { picture: SmallPicture }) {
  const color = stroke ?? fill ?? colorOf(picture);
  if (!picture.isSpot) {
    return (
      <Svg viewBox="0 0 24 24" {...rest}>
        <IconPath drawing={picture.drawing} color={color} />
      </Svg>
    );
  }
  return (
    <Svg viewBox="0 0 44 44" {...rest}>
      <Circle cx={22} cy={22} r={22} fill={color} opacity={0.12} />
      <IconPath drawing={picture.drawing} color={color} strokeWidth={1.75} transform="translate(10 10)" />
    </Svg>
  );
}
