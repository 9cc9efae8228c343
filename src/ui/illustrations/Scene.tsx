import {
  Children,
  type ComponentType,
  createElement,
  isValidElement,
  type ReactNode,
  useEffect,
  useMemo,
  useState,
} from 'react';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { logFailure } from '../../models/logFailure';
import {
  Circle,
  ClipPath,
  Defs,
  Ellipse,
  G,
  Line,
  LinearGradient,
  Mask,
  Path,
  Polygon,
  Polyline,
  RadialGradient,
  Rect,
  Stop,
  Svg,
} from '../svg';
import type { PictureProps } from './PictureProps';
import type { SceneDrawing } from './scenes';
import { tint } from './tint';

/** A pale violet in some illustrations, which is replaced by a tint of the theme's colour. */
const OWN_TINT = '#d0cde1';

type Draw = (colors: Record<string, string>) => ReactNode;

const elements: Record<string, ComponentType<any>> = {
  svg: Svg,
  g: G,
  path: Path,
  circle: Circle,
  ellipse: Ellipse,
  rect: Rect,
  line: Line,
  polygon: Polygon,
  polyline: Polyline,
  defs: Defs,
  linearGradient: LinearGradient,
  radialGradient: RadialGradient,
  stop: Stop,
  clipPath: ClipPath,
  mask: Mask,
};

/**
 * Redraws an illustration with the elements of `svg.ts`: it is written for browsers, and phones have their
 * own.
 */
function translate(node: ReactNode, root?: object, gradients = new Map<string, object>()): ReactNode {
  if (!isValidElement<Record<string, any>>(node)) return node;
  const element = elements[node.type as string];
  // Elements such as `title` draw nothing.
  if (!element) return null;
  // On phones a gradient cannot refer to another one by `xlinkHref`, so it gets a copy of its props.
  const props = { ...gradients.get(node.props.xlinkHref), ...node.props };
  if (node.type === 'linearGradient') gradients.set(`#${props.id}`, props);
  const { children, className: _class, 'data-name': _name, xlinkHref: _other, ...attributes } = props;
  if (attributes.fill === OWN_TINT) attributes.fill = tint(CurrentTheme.Theme.PRIMARYCOLOR, 0.75);
  return createElement(
    element,
    root ? { viewBox: attributes.viewBox, ...root } : attributes,
    Children.map(children, (child) => translate(child, undefined, gradients)),
  );
}

const loaded = new Map<SceneDrawing, Draw>();

async function load(scene: SceneDrawing): Promise<Draw> {
  const [draw] = Object.values(await scene.load()) as Draw[];
  loaded.set(scene, draw);
  return draw;
}

interface SceneProps extends PictureProps {
  scene: SceneDrawing;
  /** Shown when the illustration cannot be loaded. */
  fallback: ReactNode;
}

/** A large illustration in the theme's colours. Its space stays free while it loads. */
export function Scene({ scene, fallback, width, height, fill: _fill, stroke: _stroke, ...rest }: SceneProps) {
  const [draw, setDraw] = useState(() => loaded.get(scene));
  const [hasFailed, setFailed] = useState(false);
  const { PRIMARYCOLOR, NEUTRALCOLOR } = CurrentTheme.Theme;

  useEffect(() => {
    if (draw) return;
    let isShown = true;
    load(scene).then(
      (picture) => isShown && setDraw(() => picture),
      (error) => {
        logFailure('Scene', error);
        if (isShown) setFailed(true);
      },
    );
    return () => {
      isShown = false;
    };
  }, [scene, draw]);

  const content = useMemo(
    () =>
      draw?.({
        primarycolor: PRIMARYCOLOR,
        accentcolor: tint(PRIMARYCOLOR, 0.55),
        haircolor: NEUTRALCOLOR,
        skincolor: '#F2B5A7',
      }),
    [draw, PRIMARYCOLOR, NEUTRALCOLOR],
  );

  if (hasFailed) return fallback;
  return content ? (
    translate(content, { width, height, ...rest })
  ) : (
    <Svg width={width} height={height} {...rest} />
  );
}
