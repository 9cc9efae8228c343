import type { Keyframes } from '../animations';
import type { SceneDrawing } from '../illustrations/scenes';

/** A drawn picture and how it moves. */
export interface AnimationFile extends SceneDrawing {
  motion: Keyframes;
}

const breathe: Keyframes = {
  0: { transform: [{ scale: 1 }] },
  0.5: { transform: [{ scale: 1.04 }] },
  1: { transform: [{ scale: 1 }] },
};
const pulse: Keyframes = {
  0: { transform: [{ scale: 1 }] },
  0.5: { transform: [{ scale: 0.86 }] },
  1: { transform: [{ scale: 1 }] },
};
const float: Keyframes = {
  0: { transform: [{ translateY: 0 }] },
  0.5: { transform: [{ translateY: -8 }] },
  1: { transform: [{ translateY: 0 }] },
};
const appear: Keyframes = {
  0: { opacity: 0, transform: [{ scale: 0.85 }] },
  0.25: { opacity: 1, transform: [{ scale: 1.03 }] },
  0.4: { transform: [{ scale: 1 }] },
  1: { opacity: 1, transform: [{ scale: 1 }] },
};
const slide = (by: number): Keyframes => ({
  0: { transform: [{ translateX: 0 }] },
  0.5: { transform: [{ translateX: by }] },
  1: { transform: [{ translateX: 0 }] },
});

/** The moving pictures that ship with the app; `AnimationPlayer` plays them. */
export const AnimationFiles = {
  LoginAnimationSplash: {
    size: [390, 844],
    load: () => import('../illustrations/SplashGlow'),
    motion: {
      0: { opacity: 0, transform: [{ scale: 0.6 }] },
      0.4: { opacity: 1 },
      1: { opacity: 0, transform: [{ scale: 1.6 }] },
    },
  },
  Loader: {
    size: [200, 160],
    load: () => import('iblis-react-undraw/dist/components/Loading'),
    motion: breathe,
  },
  AudioRecord: {
    size: [100, 30],
    load: () => import('../illustrations/SoundBars'),
    motion: {
      0: { transform: [{ scaleY: 1 }] },
      0.25: { transform: [{ scaleY: 0.4 }] },
      0.5: { transform: [{ scaleY: 0.9 }] },
      0.75: { transform: [{ scaleY: 0.5 }] },
      1: { transform: [{ scaleY: 1 }] },
    },
  },
  ForwardAnimation: {
    size: [200, 160],
    load: () => import('iblis-react-undraw/dist/components/MovingForward'),
    motion: slide(8),
  },
  BackwardAnimation: {
    size: [200, 160],
    load: () => import('iblis-react-undraw/dist/components/BackHome'),
    motion: slide(-8),
  },
  RecordAnimation: {
    size: [90, 90],
    load: () => import('../illustrations/OpenMicrophone'),
    motion: pulse,
  },
  LocationAnimation: {
    size: [240, 180],
    load: () => import('iblis-react-undraw/dist/components/MyLocation'),
    motion: float,
  },
  ConfettiAnimation: {
    size: [390, 844],
    load: () => import('../illustrations/Confetti'),
    motion: {
      0: { opacity: 1, transform: [{ translateY: -900 }] },
      0.7: { opacity: 1 },
      1: { opacity: 0, transform: [{ translateY: 900 }] },
    },
  },
  ExploreSkillsAnimation: {
    size: [200, 160],
    load: () => import('iblis-react-undraw/dist/components/Exploring'),
    motion: float,
  },
  ModuleCompletionAnimation: {
    size: [200, 160],
    load: () => import('iblis-react-undraw/dist/components/Completing'),
    motion: appear,
  },
  JourneyConfettiAnimation: {
    size: [390, 844],
    load: () => import('../illustrations/Confetti'),
    motion: float,
  },
  OtpVerificationSuccessAnimation: {
    size: [200, 160],
    load: () => import('iblis-react-undraw/dist/components/Confirmed'),
    motion: appear,
  },
  QuizResultAnimation: {
    size: [200, 160],
    load: () => import('iblis-react-undraw/dist/components/Celebrating'),
    motion: appear,
  },
  SwipeUpAnimation: {
    size: [32, 28],
    load: () => import('../illustrations/UpwardChevrons'),
    motion: float,
  },
  Celebration: {
    size: [240, 180],
    load: () => import('iblis-react-undraw/dist/components/Celebration'),
    motion: appear,
  },
} satisfies Record<string, AnimationFile>;
