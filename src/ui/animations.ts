import { Easing, type EasingFunction } from 'react-native';

type Transform = Partial<
  Record<
    | 'perspective'
    | 'scale'
    | 'scaleX'
    | 'scaleY'
    | 'translateX'
    | 'translateY'
    | 'rotate'
    | 'rotateX'
    | 'rotateY',
    number | string
  >
>;

export interface Frame {
  opacity?: number;
  transform?: Transform[];
}

/** The look of a view at points of an animation, from 0 (its start) to 1 (its end). */
export type Keyframes = { readonly [progress: number]: Frame };

const scaled = (scale: number): Frame => ({ transform: [{ scale }] });
const moved = (axis: 'translateX' | 'translateY', by: number, opacity?: number): Frame => ({
  ...(opacity !== undefined && { opacity }),
  transform: [{ [axis]: by }],
});
const turned = (rotate: string): Frame => ({ transform: [{ rotate }] });
const flipped = (rotateX: string, opacity?: number): Frame => ({
  ...(opacity !== undefined && { opacity }),
  transform: [{ perspective: 400 }, { rotateX }],
});

export const animations = {
  fadeIn: { 0: { opacity: 0 }, 1: { opacity: 1 } },
  fadeOut: { 0: { opacity: 1 }, 1: { opacity: 0 } },
  fadeInUp: { 0: moved('translateY', 24, 0), 1: moved('translateY', 0, 1) },
  fadeOutUp: { 0: moved('translateY', 0, 1), 1: moved('translateY', -24, 0) },
  slideInUp: { 0: moved('translateY', 100), 1: moved('translateY', 0) },
  slideInDown: { 0: moved('translateY', -100), 1: moved('translateY', 0) },
  slideOutUp: { 0: moved('translateY', 0), 1: moved('translateY', -100) },
  slideOutDown: { 0: moved('translateY', 0), 1: moved('translateY', 100) },
  flipInX: { 0: flipped('70deg', 0), 0.6: flipped('-8deg', 1), 1: flipped('0deg') },
  pulse: { 0: scaled(1), 0.5: scaled(1.05), 1: scaled(1) },
  flash: {
    0: { opacity: 1 },
    0.25: { opacity: 0 },
    0.5: { opacity: 1 },
    0.75: { opacity: 0 },
    1: { opacity: 1 },
  },
  shake: {
    0: moved('translateX', 0),
    0.15: moved('translateX', -8),
    0.35: moved('translateX', 8),
    0.55: moved('translateX', -6),
    0.75: moved('translateX', 6),
    1: moved('translateX', 0),
  },
  swing: {
    0: turned('0deg'),
    0.25: turned('12deg'),
    0.5: turned('-8deg'),
    0.75: turned('4deg'),
    1: turned('0deg'),
  },
  bounceIn: {
    0: { opacity: 0, ...scaled(0.4) },
    0.45: { opacity: 1, ...scaled(1.08) },
    0.7: scaled(0.96),
    1: { opacity: 1, ...scaled(1) },
  },
} satisfies Record<string, Keyframes>;

export type AnimationName = keyof typeof animations;

const easings = {
  linear: Easing.linear,
  ease: Easing.bezier(0.25, 0.1, 0.25, 1),
  'ease-in': Easing.bezier(0.42, 0, 1, 1),
  'ease-out': Easing.bezier(0, 0, 0.58, 1),
  'ease-in-out': Easing.bezier(0.42, 0, 0.58, 1),
};

export type EasingName = keyof typeof easings;

export const easingOf = (easing: EasingName | EasingFunction): EasingFunction =>
  typeof easing === 'string' ? easings[easing] : easing;
