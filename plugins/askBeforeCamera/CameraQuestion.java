package com.reactnativecommunity.webview;

import android.app.Activity;
import android.app.AlertDialog;
import android.os.SystemClock;
import android.webkit.PermissionRequest;

import java.util.Arrays;
import java.util.HashSet;
import java.util.Locale;
import java.util.Set;

/** Asks the person before a page gets the camera, and names the page's host. A yes holds for as long as the web view lives. */
final class CameraQuestion {
    /** A page that asks again and again must not keep the person from leaving it. */
    private static final long PAUSE_MS = 10_000;

    private final Set<String> allowed = new HashSet<>();
    private boolean isOpen = false;
    private long silentUntil = 0;

    void ask(Activity activity, PermissionRequest request, Runnable grant) {
        String origin = request.getOrigin().toString();
        boolean wantsCamera = Arrays.asList(request.getResources()).contains(PermissionRequest.RESOURCE_VIDEO_CAPTURE);
        if (!wantsCamera || allowed.contains(origin)) {
            grant.run();
            return;
        }
        if (isOpen || activity == null || activity.isFinishing() || SystemClock.elapsedRealtime() < silentUntil) {
            request.deny();
            return;
        }
        isOpen = true;
        new AlertDialog.Builder(activity)
                .setMessage(questionOf(request.getOrigin().getHost()))
                .setPositiveButton(android.R.string.ok, (dialog, button) -> {
                    allowed.add(origin);
                    grant.run();
                })
                .setNegativeButton(android.R.string.cancel, (dialog, button) -> refuse(request))
                .setOnCancelListener(dialog -> refuse(request))
                .setOnDismissListener(dialog -> isOpen = false)
                .show();
    }

    private void refuse(PermissionRequest request) {
        silentUntil = SystemClock.elapsedRealtime() + PAUSE_MS;
        request.deny();
    }

    private static String questionOf(String host) {
        switch (Locale.getDefault().getLanguage()) {
            case "vi":
                return "Cho phép " + host + " dùng máy ảnh?";
            case "zh":
                return "允许 " + host + " 使用相机吗？";
            default:
                return "Let " + host + " use the camera?";
        }
    }
}
