import type { ComponentType } from 'react';
import type { MainTabRouterName, StackRoute } from '@/core/navigation/routes';

/** The screens that the features provide; every other route shows that it comes later. */
export const screens: Partial<Record<StackRoute, ComponentType>> = {};

export const tabScreens: Partial<Record<MainTabRouterName, ComponentType>> = {};
