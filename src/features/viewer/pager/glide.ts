import { Animated, Easing } from 'react-native';
import { useNativeDriver } from '@/components/motion/fade';
import { reducesMotion } from '@/platform/appearance';

const DURATION = 280;

/** A number that follows a finger and glides on by itself, and that can be caught in flight. */
export class Glide {
  readonly value: Animated.Value;
  private from: number;
  private goal: number;
  private startedAt = Number.NEGATIVE_INFINITY;
  private readonly easing = Easing.out(Easing.cubic);

  constructor(start: number) {
    this.value = new Animated.Value(start);
    this.from = this.goal = start;
  }

  /** Worked out from the clock: a phone animates on another thread, and would tell the value too late. */
  get now() {
    const progress = Math.min((performance.now() - this.startedAt) / DURATION, 1);
    return this.from + (this.goal - this.from) * this.easing(progress);
  }

  set(value: number) {
    this.from = this.goal = value;
    this.value.setValue(value);
  }

  to(toValue: number) {
    if (toValue === this.goal) return;
    if (reducesMotion()) return this.set(toValue);
    [this.from, this.goal, this.startedAt] = [this.now, toValue, performance.now()];
    Animated.timing(this.value, { toValue, duration: DURATION, easing: this.easing, useNativeDriver }).start();
  }

  /** Moves the value and its goal at once, and glides on. */
  shift(by: number) {
    const goal = this.goal + by;
    this.set(this.now + by);
    this.to(goal);
  }
}
