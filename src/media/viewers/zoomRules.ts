export interface Size {
  width: number;
  height: number;
}

/** Where a picture is in its box: `x` and `y` count from the middle. */
export interface Place {
  scale: number;
  x: number;
  y: number;
}

/** The picture's size at scale 1: it fits into the box, or is as wide as the box. */
export function fitInto(box: Size, picture: Size, isFullWidth = false): Size {
  const byWidth = box.width / picture.width;
  const scale = isFullWidth ? byWidth : Math.min(byWidth, box.height / picture.height);
  return { width: picture.width * scale, height: picture.height * scale };
}

/** How far the picture may be moved either way before its edge comes into the box. */
export function slackOf(box: Size, content: Size, scale: number) {
  'worklet';
  return {
    x: Math.max(0, (content.width * scale - box.width) / 2),
    y: Math.max(0, (content.height * scale - box.height) / 2),
  };
}

export function keepWithin(box: Size, content: Size, { scale, x, y }: Place): Place {
  'worklet';
  const slack = slackOf(box, content, scale);
  return {
    scale,
    x: Math.min(Math.max(x, -slack.x), slack.x),
    y: Math.min(Math.max(y, -slack.y), slack.y),
  };
}

/** Zooms so that what is under the point stays there; the point counts from the middle of the box. */
export function zoomAt(place: Place, scale: number, point: { x: number; y: number }): Place {
  'worklet';
  const ratio = scale / place.scale;
  return { scale, x: point.x - (point.x - place.x) * ratio, y: point.y - (point.y - place.y) * ratio };
}

export function isOnPicture(content: Size, place: Place, point: { x: number; y: number }): boolean {
  'worklet';
  return (
    Math.abs(point.x - place.x) <= (content.width * place.scale) / 2 &&
    Math.abs(point.y - place.y) <= (content.height * place.scale) / 2
  );
}
