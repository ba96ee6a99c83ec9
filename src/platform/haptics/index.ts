import { ImpactFeedbackStyle, impactAsync, NotificationFeedbackType, notificationAsync } from 'expo-haptics';
import type { FeelError, FeelSuccess, FeelTap } from './types';

// On Android this drives the motor itself, whatever the setting for touch feedback says.
export const feelSuccess: FeelSuccess = () => notificationAsync(NotificationFeedbackType.Success).catch(() => {});

export const feelError: FeelError = () => notificationAsync(NotificationFeedbackType.Error).catch(() => {});

export const feelTap: FeelTap = () => impactAsync(ImpactFeedbackStyle.Light).catch(() => {});
