import { NotificationFeedbackType, notificationAsync } from 'expo-haptics';
import type { FeelSuccess } from './types';

// On Android this drives the motor itself, whatever the setting for touch feedback says.
export const feelSuccess: FeelSuccess = () => notificationAsync(NotificationFeedbackType.Success).catch(() => {});
